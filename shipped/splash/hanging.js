/** The host calls it, and waits for the answer: true closes the editor. */
function ask({ title, message, wait, close }) {
  document.querySelector('h1').textContent = title;
  document.querySelector('p').textContent = message;
  return new Promise((resolve) => {
    offer('#wait', wait, () => resolve(false));
    offer('#close', close, () => resolve(true));
  });
}

function offer(selector, text, choose) {
  const button = document.querySelector(selector);
  button.textContent = text;
  button.onclick = choose;
}
