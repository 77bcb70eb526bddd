#pragma once

#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "Classes.h"

// Writes the lists by which scripts reach the members of the classes in a header: all fields and methods, and
// the numbers of enumerators. They become members of the classes themselves, and so see what is private:
//
//   const ScriptClass OrderPanel::forScripts = ScriptClass::Of<OrderPanel>("OrderPanel", … {
//     {"SelectOrder", ScriptMember::Kind::Method, 0, 1}, …
//   }, [](ScriptCall& call, int member) {
//     switch (member) {
//       case 0: call.As<OrderPanel>()->SelectOrder(call.Get<int>(0)); return;
//
// Each case counts as a line of the member's declaration, where an error in it is to be mended.
class ScriptList {
 public:
  // `path` is what errors call the file.
  ScriptList(const Classes& classes, const SourceFile& header, const std::string& path);

  // Whether a class gets a list, and how the woven header declares it.
  static bool Covers(const Classes& classes, const Class& type);
  static std::string Declaration(const Class& type);

  std::string definitions;
  std::set<std::string> includes;    // what the definitions need
  std::vector<std::string> members;  // as scripts write them: "OrderPanel:SelectOrder(int index)"

 private:
  void AddClass(const Class& type);
  void AddEnumeration(const Enumeration& enumeration);
  void AddBases(const Class& type);
  void AddMembers(const Classes::Entry& of, bool isMade);
  void AddMethod(const SourceFile& file, const Function& method, const std::string& name, int overload);
  void AddVariable(const SourceFile& file, const Variable& variable);
  void AddMember(const SourceFile& file, size_t first, size_t last, const std::string& name,
                 const std::string& kind, int overload, int parameters, const std::string& use);
  void AddEntry(const std::string& name, const std::string& kind, const std::string& number, int parameters);
  void Define(const std::string& type, const std::string& object);

  const Classes& classes_;
  const std::string folder_;

  // Of the class whose list is written:
  std::string owner_;
  std::set<std::string> known_;  // the names of its members so far
  std::string entries_, uses_;
  int count_ = 0;
  // Of a template that it derives from, the parameter and what stands for it.
  std::pair<std::string_view, std::string_view> argument_;
};
