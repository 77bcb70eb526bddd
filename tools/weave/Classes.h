#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Declarations.h"

// A source file of the game, with its tokens and declarations.
struct SourceFile {
  SourceFile(std::string include, std::string text);
  std::string TextOf(size_t first, size_t last) const;       // the text of these tokens on one line
  std::string ParametersOf(const Function& function) const;  // such as "int index, bool isOpen"

  std::string include;  // such as "orders/OrderPanel.h"
  std::string text;
  std::vector<Token> tokens;
  Declarations declarations;
};

// All classes of the game by name. It knows which methods are static, and the numbers of their overloads.
class Classes {
 public:
  struct Entry {
    Class info;
    const SourceFile* file = nullptr;  // the file that declares the class
    bool isOfGame = false;
    std::vector<const Function*> methods;
  };

  // `file` must live longer than this object.
  void Learn(const SourceFile& file, bool isOfGame = true);
  const Entry* Find(std::string_view name) const;
  const std::map<std::string, Entry, std::less<>>& all() const { return classes_; }
  // Finds the class that the name means inside of `scope`, which is a class or a namespace.
  const Entry* Find(std::string_view name, const std::string& scope) const;
  const Enumeration* FindEnumeration(std::string_view name, const std::string& scope) const;
  std::vector<std::string> delegates;  // from all files

  // Adds the headers that declare the classes named by these tokens. `scope` is where the tokens stand.
  void FindIncludes(const SourceFile& file, size_t first, size_t last, const std::string& scope,
                    std::set<std::string>& includes) const;
  // Whether these tokens name a class that only its owner's source file declares.
  bool NameHidden(const SourceFile& file, size_t first, size_t last, const std::string& owner) const;
  // Whether any source file that defines its methods reads or writes files.
  bool HandlesFiles(const std::string& name) const { return handlingFiles_.contains(name); }

  // Finds the declaration of a method that is defined outside of its class. `overload` becomes its number
  // among the overloads that can be patched.
  static const Function* FindDeclaration(const Entry& owner, const Function& definition, int& overload);

 private:
  void FindIncludes(std::string_view name, const std::string& scope, std::set<std::string>& includes,
                    int depth = 0) const;

  std::map<std::string, Entry, std::less<>> classes_;
  std::map<std::string, const Enumeration*, std::less<>> enumerations_;
  std::map<std::string_view, std::string_view> aliases_;
  std::set<std::string> handlingFiles_;
};
