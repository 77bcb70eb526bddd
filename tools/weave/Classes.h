#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Declarations.h"

// A source file of the game, read.
struct SourceFile {
  SourceFile(std::string include, std::string text);

  std::string include;  // "orders/OrderPanel.h"
  std::string text;
  std::vector<Token> tokens;
  Declarations declarations;
};

// All classes of the game by name: which of a class's methods are static, and how their overloads count.
class Classes {
 public:
  struct Entry {
    Class info;
    const SourceFile* file = nullptr;  // that declares it
    bool isOfGame = false;
    std::vector<const Function*> methods;
  };

  // The file must outlive this.
  void Learn(const SourceFile& file, bool isOfGame = true);
  const Entry* Find(std::string_view name) const;
  const std::map<std::string, Entry, std::less<>>& all() const { return classes_; }
  // What the name means inside of `scope`, a class or namespace.
  const Entry* Find(std::string_view name, std::string scope) const;
  std::vector<std::string> delegates;  // of all files

  // The headers that declare the classes named by these tokens, inside of `scope`.
  void FindIncludes(const SourceFile& file, size_t first, size_t last, const std::string& scope,
                    std::set<std::string>& includes) const;
  // Whether they name a class that its owner only shows to its source file.
  bool NameHidden(const SourceFile& file, size_t first, size_t last, const std::string& owner) const;
  // Whether any source file that defines its methods reads or writes files.
  bool HandlesFiles(const std::string& name) const { return handlingFiles_.contains(name); }

  // The declaration of a method that is defined outside of its class, and which of the overloads it is.
  static const Function* FindDeclaration(const Entry& owner, const Function& definition, int& overload);

 private:
  void FindIncludes(std::string_view name, const std::string& scope, std::set<std::string>& includes,
                    int depth = 0) const;

  std::map<std::string, Entry, std::less<>> classes_;
  std::map<std::string_view, std::string_view> aliases_;
  std::set<std::string> handlingFiles_;
};
