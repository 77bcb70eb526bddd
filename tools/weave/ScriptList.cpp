/*
 * Writes the C++ source of the lists through which scripts reach classes and enumerations.
 * AddEntry adds a member to entries_ and, unless it is a number, opens its case in uses_; Define
 * wraps both into one ScriptClass and empties them for the next. A case's number is its entry's
 * place in the list, so the two must be written in step. For a class, entries for bases come
 * first, then its own members, then those of template bases.
 */
#include "ScriptList.h"

#include <algorithm>
#include <map>

#include "Getters.h"
#include "HotfixCfg.h"
#include "Patchable.h"

namespace {

std::string TypeOf(const SourceFile& file, const Function::Parameter& parameter)
{
  return file.TextOf(parameter.first, parameter.name.empty() ? parameter.last : parameter.last - 1);
}

// Scripts can't pass things that can't be copied, arrays, and functions that may run in another thread.
bool IsPassed(const Function::Parameter& parameter)
{
  constexpr std::string_view others[] = {
      "unique_ptr", "initializer_list", "function<void()", "AsyncThread", "&&", "(*", "(&", "[", "..."};
  return std::none_of(std::begin(others), std::end(others), [&](std::string_view other) {
    return parameter.type.find(other) != std::string::npos;
  });
}

bool CanBeCalled(const Function& method)
{
  // C++ can't call a function with the result "auto" before it has seen the body, so the header
  // must hold it.
  const bool isKnown = method.result.find("auto") == std::string_view::npos || method.open;
  return isKnown && !method.isTemplate && !method.isDeleted && !method.name.starts_with('~') &&
         !method.name.starts_with("operator") &&
         std::all_of(method.parameters.begin(), method.parameters.end(), IsPassed);
}

// Some classes have a function in place of a constructor: `static std::shared_ptr<Timer> Make(…)`.
bool MakesObjects(const Function& method, const Class& type)
{
  const std::string name(LastPart(type.name));
  return method.name == name || (method.name == "Make" && method.result == "std::shared_ptr<" + name + ">");
}

}  // namespace

// The path must end with the header's include: "src/ui/Shop.h" and "ui/Shop.h" leave the folder
// "src/".
ScriptList::ScriptList(const Classes& classes, const SourceFile& header, const std::string& path)
    : classes_(classes), folder_(path.substr(0, path.size() - header.include.size()))
{
  for (const Class& type : header.declarations.classes) {
    if (Covers(classes, type)) AddClass(type);
  }
  for (const Enumeration& enumeration : header.declarations.enumerations) {
    AddEnumeration(enumeration, enumeration.name);
  }
  for (const Alias& alias : header.declarations.aliases) {
    const Enumeration* meant = classes.FindEnumeration(alias.meaning, alias.scope);
    if (meant) AddEnumeration(*meant, alias.scope + "::" + std::string(alias.name));
  }
}

// Outline asks the same before it declares forScripts, so declaration and definition come and go
// together.
bool ScriptList::Covers(const Classes& classes, const Class& type)
{
  return IsReachable(type) && !type.isTemplate && type.word != "union" && !classes.HandlesFiles(type.name);
}

std::string ScriptList::Declaration(const Class& type)
{
  const std::string member = " static const ScriptClass forScripts;";
  // Members of a class are private by default, so this restores the access of what follows the
  // brace.
  return type.word == "class" ? " public:" + member + " private:" : member;
}

void ScriptList::AddClass(const Class& type)
{
  owner_ = type.name;
  known_.clear();
  AddBases(type);
  const Classes::Entry& entry = *classes_.Find(type.name);
  const bool isMade = !HotfixCfg(classes_).IsSubClassOf(type, "Component");
  const auto makesObjects = [&](const Function* method) { return MakesObjects(*method, type); };
  // A private or deleted constructor counts here too, because C++ then writes no default one.
  if (isMade && std::none_of(entry.methods.begin(), entry.methods.end(), makesObjects)) {
    AddEntry("new", "StaticMethod", "0", 0);
    uses_ += "return call.New<" + owner_ + ">();\n";
    members.push_back(WithDots(owner_) + ".new()");
  }
  AddMembers(entry, isMade);
  Define(type.name, type.name, type.name + "::forScripts");
}

// `known` is its name for scripts.
void ScriptList::AddEnumeration(const Enumeration& enumeration, const std::string& known)
{
  // The list of an enumeration is a constant outside of the class, so it couldn't name a private
  // one.
  if (!enumeration.isPublic || known.find('?') != std::string::npos) return;
  for (const std::string_view member : enumeration.members) {
    const std::string name(member);
    AddEntry(name, "Number", "static_cast<int>(" + enumeration.name + "::" + name + ")", 0);
    members.push_back(WithDots(known) + "." + name);
  }
  std::string object = "scripts_" + known;
  std::replace(object.begin(), object.end(), ':', '_');
  Define(enumeration.name, known, object);
}

// Except for numbers, which carry their value in the entry, this leaves uses_ at an open "case 3:
// ", so the caller must append the member's code right after it.
void ScriptList::AddEntry(const std::string& name, const std::string& kind, const std::string& number,
                          int parameters)
{
  if (kind != "Number") uses_ += "case " + std::to_string(count_) + ": ";
  entries_ += "{\"" + name + "\", ScriptMember::Kind::" + kind + ", " + number + ", " +
              std::to_string(parameters) + "},\n";
  count_++;
}

// For a class, the object is its static member forScripts, and code in the initialiser of such a
// member may use the class's private members. The empty entry "{}" ends the list. The count goes
// back to 0 because each list has a switch of its own.
void ScriptList::Define(const std::string& type, const std::string& known, const std::string& object)
{
  definitions += "const ScriptClass " + object + " = ScriptClass::Of<" + type + ">(\"" + WithDots(known) +
                 "\", []() -> const ScriptMember* {\nstatic constexpr ScriptMember list[] = {\n" + entries_ +
                 "{}};\nreturn list;\n}, [](ScriptCall& call, int member) {\nswitch (member) {\n" + uses_ +
                 "}\n});\n";
  entries_.clear();
  uses_.clear();
  count_ = 0;
}

// Base classes that have a list of their own come first. The members of templates count as members of the
// class itself, and so do their bases.
void ScriptList::AddBases(const Class& type)
{
  for (const std::string_view name : type.bases) {
    const Classes::Entry* base = classes_.Find(name, type.name);
    // With "Shop : Panel<Shop>" and "Panel<T> : Window", Panel gets no entry, but Window gets one
    // as if it were a base of Shop.
    if (base && base->isOfGame && base->info.isTemplate) AddBases(base->info);
    if (!base || !base->isOfGame || !Covers(classes_, base->info)) continue;
    AddEntry("", "Base", "0", 0);
    // The cast moves the pointer to the base's part of the object, which may lie elsewhere when
    // there are several bases.
    uses_ += "return call.GoUp(" + base->info.name + "::forScripts, static_cast<" + base->info.name +
             "*>(call.As<" + owner_ + ">()));\n";
    includes.insert(base->file->include);
  }
}

void ScriptList::AddMembers(const Classes::Entry& of, bool isMade)
{
  std::map<std::string, int> overloads;
  std::set<std::string> found;
  const bool isOwn = of.info.name == owner_;
  // Much as C++ hides names, a member of a template base counts only if it's public and its name
  // isn't known from a class below. Names wait in "found" until the class is done, so that its
  // overloads don't shut each other out.
  const auto isReached = [&](const std::string& name, bool isPublic) {
    found.insert(name);
    return isOwn || (isPublic && !known_.contains(name));
  };
  for (const Function* method : of.methods) {
    if (method->isDeleted) continue;
    // Those that can't be patched have no number.
    const int overload = Obstacle(*method).empty() ? overloads[method->name]++ : -1;
    // The number is taken before these checks, so a method that scripts can't call leaves a gap.
    // "Sort(int)", a template Sort and "Sort(bool)" get 0, -1 and 1.
    const bool makesObjects = MakesObjects(*method, of.info);
    if (makesObjects && !(isOwn && isMade)) continue;
    const bool isHidden = classes_.NameHidden(*of.file, method->begin, method->signature, of.info.name);
    if (isHidden || !CanBeCalled(*method) || !isReached(method->name, method->isPublic)) continue;
    if (IsGetter(of, *method)) {
      AddGetter(of, *method);
    } else {
      AddMethod(*of.file, *method, makesObjects ? "new" : method->name, overload);
    }
  }
  for (const Variable& variable : of.file->declarations.variables) {
    const std::string name(variable.name);
    if (variable.owner != of.info.name ||
        classes_.NameHidden(*of.file, variable.first, variable.last, of.info.name))
      continue;
    if (isReached(name, variable.isPublic)) AddVariable(*of.file, variable);
  }
  known_.merge(found);
  for (size_t i = 0; i < of.info.bases.size(); i++) {
    const Classes::Entry* base = classes_.Find(of.info.bases[i], of.info.name);
    if (!base || base->info.parameters.size() != 1 || !base->isOfGame) continue;
    // For "Shop : Panel<Shop>" this is T and Shop, which AddMember needs for the members of Panel.
    // The members of the current class are done by now, so a deeper base may overwrite the pair.
    argument_ = {base->info.parameters[0], of.info.arguments[i]};
    AddMembers(*base, false);
    argument_ = {};
  }
}

// For "int Add(int id, int n = 1)" in Basket, the code is
// "call.Answer(call.As<Basket>()->Add(call.Get<int>(0), call.Get<int>(1, 1)))".
void ScriptList::AddMethod(const SourceFile& file, const Function& method, const std::string& name,
                           int overload)
{
  // Scripts see Make as "new", but the code still calls it by its own name.
  const bool isStatic = method.isStatic || name == "new";
  std::string arguments, separator;
  int count = 0;
  for (const auto& parameter : method.parameters) {
    if (parameter.type == "void") continue;
    const std::string type = TypeOf(file, parameter);
    const std::string otherwise = parameter.value.empty() ? "" : ", " + std::string(parameter.value);
    arguments += separator + "call.Get<" + type + ">(" + std::to_string(count++) + otherwise + ")";
    separator = ", ";
  }
  const auto call = [&](const std::string& object) {
    const std::string called = object + method.name + "(" + arguments + ")";
    return method.result == "void" ? called : "call.Answer(" + called + ")";
  };
  const std::string object = "call.As<" + owner_ + ">()->";
  std::string body;
  if (method.result.empty()) {
    body = "call.New<" + owner_ + ">(" + arguments + ")";
  } else if (isStatic) {
    body = call(owner_ + "::");
  } else {
    // Naming the class in the call switches off the virtual choice, so an exact call runs this
    // class's version even on an object of a subclass.
    if (method.isVirtual && !method.isPure)
      body = "if (call.isExact()) return " + call(object + owner_ + "::") + "; ";
    body += call(object);
  }
  AddMember(file, method.begin, method.signature, name, isStatic ? "StaticMethod" : "Method", overload, count,
            body);
  members.push_back(WithDots(owner_) + (isStatic ? "." : ":") + name + "(" + file.ParametersOf(method) + ")");
}

void ScriptList::AddGetter(const Classes::Entry& of, const Function& getter)
{
  const Function* setter = FindSetter(of, getter.name);
  // Reading and writing share one entry. A setter that isn't static needs an object, and a static
  // getter can be called through that object too.
  const bool isStatic = getter.isStatic && (!setter || setter->isStatic);
  const std::string owner = isStatic ? owner_ + "::" : "call.As<" + owner_ + ">()->";
  std::string set = "call.IsSet(false); ";
  if (setter) {
    set = "if (call.IsSet(true)) return " + owner + setter->name + "(call.Get<" +
          TypeOf(*of.file, setter->parameters[0]) + ">(0)); ";
  }
  AddMember(*of.file, getter.begin, getter.signature, getter.name, isStatic ? "StaticField" : "Field", 0, 0,
            set + "call.Answer(" + owner + getter.name + "())");
  members.push_back(WithDots(owner_) + "." + getter.name);
}

void ScriptList::AddVariable(const SourceFile& file, const Variable& variable)
{
  const std::string name(variable.name);
  const std::string owner = variable.isStatic ? owner_ + "::" : "call.As<" + owner_ + ">()->";
  AddMember(file, variable.first, variable.last, name, variable.isStatic ? "StaticField" : "Field", 0, 0,
            "call.Field(" + owner + name + ")");
  members.push_back(WithDots(owner_) + "." + name);
}

// `first` and `last` are the first and last token of the member's declaration.
void ScriptList::AddMember(const SourceFile& file, size_t first, size_t last, const std::string& name,
                           const std::string& kind, int overload, int parameters, const std::string& use)
{
  const auto line = 1 + std::count(file.text.data(), file.tokens[first].text.data(), '\n');
  uses_ += "#line " + std::to_string(line) + " \"" + folder_ + file.include + "\"\n";
  AddEntry(name, kind, std::to_string(overload), parameters);
  const auto begin = file.tokens.begin();
  const bool usesArgument = std::any_of(begin + static_cast<long>(first), begin + static_cast<long>(last) + 1,
                                        [&](const Token& token) { return token == argument_.first; });
  if (usesArgument) {
    // Types copied from a template may say T, so the case defines it. The braces keep that name
    // out of the other cases, where it may mean another type.
    uses_ += "{ using " + std::string(argument_.first) +
             " [[maybe_unused]] = " + std::string(argument_.second) + "; " + use + "; return; }\n";
  } else {
    uses_ += use + "; return;\n";
  }
  classes_.FindIncludes(file, first, last, owner_, includes);
}
