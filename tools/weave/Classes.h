#pragma once

#include <map>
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
    std::string include;  // of the file that declares it
    std::vector<const Function*> methods;
  };

  // The file must outlive this.
  void Learn(const SourceFile& file);
  const Entry* Find(std::string_view name) const;
  const std::map<std::string, Entry, std::less<>>& all() const { return classes_; }
  // What the name means inside of `scope`, a class or namespace.
  const Entry* Find(std::string_view name, std::string scope) const;
  std::vector<std::string> delegates;  // of all files

  // The declaration of a method that is defined outside of its class, and which of the overloads it is.
  static const Function* FindDeclaration(const Entry& owner, const Function& definition, int& overload);

 private:
  std::map<std::string, Entry, std::less<>> classes_;
};
