/*
 * Rewrites a header by collecting edits on its text and applying them once. A method that can be
 * patched leaves a semicolon in its class while its body goes to "definitions"; one with an
 * obstacle stays and is listed in "uncovered". Then the classes that ScriptList covers get their
 * declaration, and at last patchable classes with methods but no constructor are recorded.
 */
#include "Outline.h"

#include <algorithm>

#include "Edits.h"
#include "HotfixCfg.h"
#include "Patchable.h"
#include "ScriptList.h"

namespace {

std::string Signature(const SourceFile& file, const Function& method)
{
  std::string text = method.result.empty() ? "" : "auto ";
  text += method.owner + "::" + method.name + "(" + file.ParametersOf(method) + ")" + method.qualifiers;
  // The result is written after the name, because it may be one of the class's own types.
  if (!method.result.empty()) text += " -> " + std::string(method.result);
  std::replace(text.begin(), text.end(), '\n', ' ');
  return text;
}

// Destructors don't count, because no class name ends with a tilde and a name.
bool HasConstructor(const Classes::Entry& type)
{
  return std::any_of(type.methods.begin(), type.methods.end(), [&](const Function* method) {
    return method->result.empty() && type.info.name.ends_with(method->name);
  });
}

// Whether C++ holds such objects by shared pointers. Structs stay as they are, because the practice server
// also uses the records, and reads their written headers.
bool IsShared(const SourceFile& file, const Class& type)
{
  // A class with bases is left out, since the text put before its brace begins a list of bases.
  return type.word == "class" && type.bases.empty() &&
         file.text.find("std::shared_ptr<" + LastPart(type.name) + ">") != std::string::npos;
}

}  // namespace

Outline::Outline(const Classes& classes, const SourceFile& file, const std::string& path)
{
  const std::string& text = file.text;
  const auto end = [&](size_t token) {
    const std::string_view last = file.tokens[token].text;
    return static_cast<size_t>(last.data() + last.size() - text.data());
  };
  Edits edits(text);
  for (const Function& method : file.declarations.functions) {
    if (!method.open || !method.isMember || method.name.starts_with('~')) continue;
    const Classes::Entry* owner = classes.Find(method.owner);
    if (!owner || !IsPatchable(owner->info)) continue;
    const std::string obstacle = owner->info.isTemplate ? "is of a template" : Obstacle(method);
    if (!obstacle.empty()) {
      uncovered.push_back(WithDots(method.owner) + "." + method.name + " " + obstacle);
      continue;
    }
    // Begins right behind the signature and not at the brace, so that what stands between them,
    // such as a constructor's initialisers, moves too.
    const size_t bodyBegin = end(method.signature), bodyEnd = end(method.close);
    const std::string body = text.substr(bodyBegin, bodyEnd - bodyBegin);
    const auto line = 1 + std::count(text.begin(), text.begin() + static_cast<long>(bodyBegin), '\n');
    definitions += "#line " + std::to_string(line) + " \"" + path + "\"\n";
    definitions += Signature(file, method) + body + "\n";
    // A body of three lines has two line breaks, so it leaves a semicolon and two breaks.
    edits.Put(text.data() + bodyBegin, ";" + std::string(std::count(body.begin(), body.end(), '\n'), '\n'),
              body.size());
  }
  bool hasLists = false;
  for (const Class& type : file.declarations.classes) {
    if (!ScriptList::Covers(classes, type)) continue;
    const char* open = file.tokens[type.open].text.data();
    if (IsShared(file, type))
      edits.Put(open, ": public std::enable_shared_from_this<" + LastPart(type.name) + "> ");
    edits.Put(open + 1, ScriptList::Declaration(type));
    hasLists = true;
  }
  header = (hasLists ? "class ScriptClass;\n" : "") + ("#line 1 \"" + path + "\"\n") + edits.Apply();
  for (const Class& type : file.declarations.classes) {
    const Classes::Entry* entry = classes.Find(type.name);
    const bool hasCode = entry && !entry->methods.empty() && IsPatchable(type);
    if (!hasCode || HasConstructor(*entry)) continue;
    const std::string name = WithDots(type.name);
    if (type.isReflected && !type.isTemplate && HotfixCfg(classes).IsSubClassOf(type, "Component")) {
      // "Kel.Basket" gives the variable made_Kel_Basket, because dots can't stand in a C++ name.
      std::string slot = "made_" + name;
      std::replace(slot.begin(), slot.end(), '.', '_');
      definitions += "static PatchSlot " + slot + "(\"" + name + "\", \"(made)\", 0);\n";
      covered.push_back(name + ".new 0 ()");
    } else {
      uncovered.push_back(name + ".new is left to the compiler");
    }
  }
}
