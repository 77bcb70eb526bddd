#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Tokens.h"

// A function as a source file declares or defines it. Places are indexes into the file's tokens.
struct Function {
  struct Parameter {
    std::string_view name;       // empty when it has none
    std::string type;            // as written, without spaces and qualifiers; it tells overloads apart
    size_t first = 0, last = 0;  // its tokens, without the default value
    std::string_view value;      // the default value; empty without one
  };

  std::string owner;  // such as "Kel::Outer::Inner"; only the namespace for a free function
  std::string name;
  std::string_view result;  // empty for a constructor
  std::vector<Parameter> parameters;
  std::string qualifiers;  // such as " const"
  size_t begin = 0;
  size_t signature = 0;        // its last token before the initialisers and the body
  size_t open = 0, close = 0;  // the braces of its body; 0 without one
  bool isMember = false;       // declared inside its class
  bool isStatic = false, isConst = false, isTemplate = false, isDeleted = false;
  bool isConstant = false;  // is `constexpr`
  bool isVirtual = false, isPure = false;
  bool isPublic = false;
};

// A data member.
struct Variable {
  std::string owner;
  std::string_view name;
  size_t first = 0, last = 0;  // the tokens of its type
  bool isStatic = false;
  bool isPublic = false;
};

struct Class {
  std::string name;       // such as "Kel::Outer::Inner"
  std::string nameSpace;  // such as "Kel"; a namespace without a name is a "?"
  bool isTemplate = false;
  bool isReflected = false;                  // its objects know their own type
  std::vector<std::string_view> bases;       // as written, without template arguments
  std::vector<std::string_view> arguments;   // the template arguments of each base, without angle brackets
  std::vector<std::string_view> parameters;  // the template's parameters
  std::string_view word;                     // "class", "struct" or "union"
  size_t open = 0;                           // the brace before its members
  bool isPublic = true;                      // this class and all classes around it are public
};

struct Enumeration {
  std::string name;
  std::vector<std::string_view> members;
  size_t place = 0;  // the token of its name
  bool isPublic = true;
};

// A name made by `using`, and what it stands for.
struct Alias {
  std::string scope;  // the class or namespace in which it stands
  std::string_view name, meaning;
};

// Everything that a file declares in its namespaces and classes. The code must be formatted by clang-format,
// and a macro that stands for a declaration must have a line of its own.
struct Declarations {
  std::vector<Class> classes;
  std::vector<Enumeration> enumerations;
  std::vector<Variable> variables;
  std::vector<Alias> aliases;
  std::vector<std::string> delegates;  // names that stand for a `Delegate`
  std::vector<Function> functions;
};
Declarations ReadDeclarations(const std::vector<Token>& tokens);
