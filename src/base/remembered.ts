/** Keeps the answers of a function that always gives the same one to the same question. */
export function remembered<Question, Answer>(
  find: (question: Question) => Answer,
): (question: Question) => Answer {
  const answers = new Map<Question, { readonly answer: Answer }>();
  return (question) => {
    const known = answers.get(question);
    if (known) return known.answer;
    const answer = find(question);
    answers.set(question, { answer });
    return answer;
  };
}
