/*
 * Turns a source file into one whose methods call scripts. `Weave` sends functions with a body,
 * except destructors, to `WeaveMethod`, which either records why a method can't be covered or
 * collects insertions in `edits_`. The text in front depends on the slots and includes found on
 * the way, so it is put together afterwards, when the edits are applied too. Edits are placed by
 * pointers into the file's text, taken from its tokens.
 */
#include "Weaver.h"

#include <algorithm>
#include <utility>

#include "Patchable.h"

std::string Weaver::Weave(const std::string& path)
{
  for (const Function& function : file_.declarations.functions) {
    if (function.open && !function.name.starts_with('~')) WeaveMethod(function);
  }
  std::string woven;
  if (hasSlots_) woven += "#include \"platform/lua/PatchSlot.h\"\n";
  for (const std::string& include : includes_) woven += "#include \"" + include + "\"\n";
  // Starts the numbering again, so that the includes above don't shift the lines of the file.
  woven += "#line 1 \"" + path + "\"\n";
  return woven + edits_.Apply();
}

void Weaver::WeaveMethod(const Function& method)
{
  const Classes::Entry* owner = classes_.Find(method.owner);
  if (!owner || !IsPatchable(owner->info)) return;  // a free function has no owner
  int overload = 0;
  const Function* declaration = Classes::FindDeclaration(*owner, method, overload);
  const std::string obstacle = method.isMember ? "stands inside of a class in a source file"
                               : declaration   ? Obstacle(method)
                                               : "isn't declared in its class";
  // Without a declaration the obstacle is never empty, so `declaration` isn't null after this.
  if (!obstacle.empty()) {
    uncovered.push_back(WithDots(method.owner) + "." + method.name + " " + obstacle);
    return;
  }

  const bool isConstructor = method.result.empty();
  const std::string methodName = isConstructor ? "new" : method.name;
  const std::string answer = isConstructor || method.result == "void" ? "" : " " + std::string(method.result);
  covered.push_back(WithDots(method.owner) + "." + methodName + " " + std::to_string(overload) + " (" +
                    file_.ParametersOf(method) + ")" + answer);
  // A call of the slot needs the full classes, but the file may only have declared their names.
  classes_.FindIncludes(file_, method.begin, method.open - 1, method.owner, includes_);
  // The name differs between files, because the release build compiles several files at once.
  std::string slot = "patch_" + method.owner + "_" + methodName + std::to_string(overload);
  std::replace(slot.begin(), slot.end(), ':', '_');
  hasSlots_ = true;
  edits_.Put(file_.tokens[method.begin].text.data(), "static PatchSlot " + slot + "(\"" +
                                                         WithDots(method.owner) + "\", \"" + methodName +
                                                         "\", " + std::to_string(overload) + "); ");

  const std::string result(isConstructor ? "void" : method.result);
  // A definition outside of the class can't repeat `static`, so the declaration is asked. The
  // function below names the class, as in `self.Order::Take(own...)`, so that a virtual method
  // runs this class's version and not an override.
  const bool isStatic = declaration->isStatic;
  // Runs the method itself.
  const std::string own = "[](" + std::string(isStatic ? "" : "auto& self, ") + "auto&... own) -> " + result +
                          " { return " + (isStatic ? "" : "self.") + LastPart(method.owner) +
                          "::" + method.name + "(own...); }";
  const std::vector<std::string> arguments = Arguments(method), changed = Written(method);
  // Bit n stands for argument n of the call, where `*this` takes place 0 unless the method is
  // static. In `void Take(int index, int& left)`, `left` has i = 1 and sets bit 2, which gives
  // `Call<void, 4>`.
  unsigned places = 0;
  for (size_t i = 0; i < arguments.size(); i++) {
    if (std::find(changed.begin(), changed.end(), arguments[i]) != changed.end())
      places |= 1U << (i + (isStatic ? 0 : 1));
  }
  const std::string types = result + (places == 0 || isConstructor ? "" : ", " + std::to_string(places));
  // A constructor's own body has already run by then, so the script gets no function for it.
  std::string call = slot + ".Call<" + types + ">(" + (isConstructor ? "nullptr" : own);
  if (!isStatic) call += ", *this";
  for (const std::string& argument : arguments) call += ", " + argument;
  call += ")";
  if (isConstructor) return WeaveConstructor(method, slot, call);

  std::string written;
  for (const std::string& name : changed) written += (written.empty() ? "" : ", ") + name;
  if (!written.empty()) written = ".Write<" + result + ">(" + written + ")";
  std::string use =
      result == "void" ? "return;" : "return " + slot + "_" + written + ".As<" + result + ">();";
  if (result == "void" && !written.empty()) use = "return void(" + slot + "_" + written + ");";
  // C++ forbids a plain `return` in a coroutine, so this replaces each of the forms above.
  if (IsCoroutine(method)) use = "{ co_await " + slot + "_.As<" + result + ">(); co_return; }";
  // Goes right behind the opening brace. If the slot or its answer counts as false, control falls
  // through to the method's own body.
  edits_.Put(file_.tokens[method.open].text.data() + 1,
             " if (" + slot + ") if (const PatchAnswer " + slot + "_ = " + call + ") " + use);
}

// The script gets the parameters after the constructor's body has run. So when there is a script, the body
// must not move them away.
void Weaver::WeaveConstructor(const Function& method, const std::string& slot, const std::string& call)
{
  const auto& tokens = file_.tokens;
  bool returns = false;
  // Starts at the signature and not at the body, because initializers can move parameters too.
  for (size_t i = method.begin; i < method.close; i++) {
    if (tokens[i] == "return") returns = true;
    // Matches exactly `std::move(name)`, six tokens, and the edit turns it into `slot.Pass(name)`.
    // A longer expression such as `std::move(order.items)` stays as it is.
    const bool moves = tokens[i] == "std" && tokens[i + 2] == "move" && tokens[i + 5] == ")";
    if (!moves) continue;
    for (const auto& parameter : method.parameters) {
      if (!(tokens[i + 4] == parameter.name)) continue;
      const char* begin = tokens[i].text.data();
      edits_.Put(begin, slot + ".Pass", tokens[i + 2].text.data() + tokens[i + 2].text.size() - begin);
    }
  }
  // A body with a `return` becomes a function of its own, so that the script is still called after it.
  if (returns) edits_.Put(tokens[method.open].text.data() + 1, " [&] {");
  edits_.Put(tokens[method.close].text.data(), (returns ? "}(); if (" : "if (") + slot + ") " + call + "; ");
}

std::vector<std::string> Weaver::Written(const Function& method)
{
  std::vector<std::string> names;
  for (const auto& parameter : method.parameters) {
    // `&&` ends with `&` as well, so it is excluded separately: `int& left` counts, `Order&&
    // order` doesn't.
    const bool isReference = parameter.type.ends_with("&") && !parameter.type.ends_with("&&");
    if (isReference && !parameter.type.starts_with("const") && !parameter.name.empty())
      names.emplace_back(parameter.name);
  }
  return names;
}

std::vector<std::string> Weaver::Arguments(const Function& method)
{
  std::vector<std::string> names;
  for (const auto& parameter : method.parameters) {
    if (parameter.type == "void") continue;
    names.emplace_back(parameter.name);
    if (!parameter.name.empty()) continue;
    // The empty name is already in the list, so a nameless first parameter becomes `unnamed1`. The
    // definition gets the name too, so this must run only once for each method.
    names.back() = "unnamed" + std::to_string(names.size());
    const std::string_view last = file_.tokens[parameter.last].text;
    edits_.Put(last.data() + last.size(), " " + names.back());
  }
  return names;
}

bool Weaver::IsCoroutine(const Function& method) const
{
  const auto& tokens = file_.tokens;
  for (size_t i = method.open + 1; i < method.close; i++) {
    if (tokens[i].text.starts_with("co_")) return true;
    // What happens inside a lambda doesn't make the method itself a coroutine.
    const Token& before = tokens[i - 1];
    // After a name or a closing bracket, `[` is an index, as in `items[0]`. After `return`, `=` or
    // `(` it opens a lambda.
    const bool isLambda = tokens[i] == "[" && !(before == "]") && !(before == ")") &&
                          (!before.isWord() || before == "return" || before == "co_return");
    if (!isLambda) continue;
    // Goes from the captures to the body and jumps over the parameters, whose default arguments
    // may contain braces of their own.
    i = FindClosing(tokens, i);
    while (i < method.close && !(tokens[i] == "{")) i = tokens[i] == "(" ? FindClosing(tokens, i) + 1 : i + 1;
    i = FindClosing(tokens, i);
  }
  return false;
}
