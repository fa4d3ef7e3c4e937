import { LoaderCircle } from 'lucide-react';
import { EmptyState } from './empty-state.tsx';
import './spinner.css';

/** Stands where something will be in a moment. */
export function Spinner({ text }: { readonly text: string }) {
  return <EmptyState icon={<LoaderCircle className="spinning" size={20} />} text={text} />;
}
