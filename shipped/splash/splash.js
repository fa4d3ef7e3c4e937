// The host calls both.

function setVersion(version) {
  document.querySelector('#version').textContent = `v${version}`;
}

function setProgress(percent) {
  document.querySelector('progress').value = percent;
}
