#pragma once

#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "Classes.h"

// Writes the lists by which scripts reach the members of the classes in a header: all fields and methods, and
// the numbers of enumerators. The lists are members of the classes, so that they can use private members:
//
//   const ScriptClass OrderPanel::forScripts = ScriptClass::Of<OrderPanel>("OrderPanel", … {
//     {"SelectOrder", ScriptMember::Kind::Method, 0, 1}, …
//   }, [](ScriptCall& call, int member) {
//     switch (member) {
//       case 0: call.As<OrderPanel>()->SelectOrder(call.Get<int>(0)); return;
//
// Each case gets the line number of the member's declaration, so that the compiler reports errors there.
class ScriptList {
 public:
  // `path` is the file's name for errors.
  ScriptList(const Classes& classes, const SourceFile& header, const std::string& path);

  // `Covers` tells whether a class gets a list, and `Declaration` is what the woven header declares for it.
  static bool Covers(const Classes& classes, const Class& type);
  static std::string Declaration(const Class& type);

  std::string definitions;
  std::set<std::string> includes;    // the headers that the definitions need
  std::vector<std::string> members;  // as scripts write them, such as "OrderPanel:SelectOrder(int index)"

 private:
  void AddClass(const Class& type);
  void AddEnumeration(const Enumeration& enumeration, const std::string& known);
  void AddBases(const Class& type);
  void AddMembers(const Classes::Entry& of, bool isMade);
  void AddMethod(const SourceFile& file, const Function& method, const std::string& name, int overload);
  void AddGetter(const Classes::Entry& of, const Function& getter);
  void AddVariable(const SourceFile& file, const Variable& variable);
  void AddMember(const SourceFile& file, size_t first, size_t last, const std::string& name,
                 const std::string& kind, int overload, int parameters, const std::string& use);
  void AddEntry(const std::string& name, const std::string& kind, const std::string& number, int parameters);
  void Define(const std::string& type, const std::string& known, const std::string& object);

  const Classes& classes_;
  const std::string folder_;

  // These belong to the class whose list is being written.
  std::string owner_;
  std::set<std::string> known_;  // the names of its members so far
  std::string entries_, uses_;
  int count_ = 0;
  // If the class derives from a template: the template's parameter, and the type that is given for it.
  std::pair<std::string_view, std::string_view> argument_;
};
