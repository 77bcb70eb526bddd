// Prints all Chinese words of two or more letters in the standard input. Node.js has a dictionary for that.
const texts = require("fs").readFileSync(0, "utf8");
const words = new Set();
for (const {segment} of new Intl.Segmenter("zh", {granularity: "word"}).segment(texts)) {
  if (/^\p{Script=Han}{2,}$/u.test(segment)) words.add(segment);
}
console.log([...words].join(" "));
