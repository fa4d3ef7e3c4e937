// One of the threads in which images are converted. The host starts them.
import { designImageTasks } from '../codegen/service/images/design-image-tasks.ts';
import { imageTasks } from '../resources/images/image-tasks.ts';
import { serveFileTasks } from '../resources/workers/serve-file-tasks.ts';

serveFileTasks({ ...imageTasks, ...designImageTasks });
