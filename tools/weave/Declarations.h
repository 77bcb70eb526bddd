#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "Tokens.h"

// A function as a source file declares or defines it. Places are indexes of the file's tokens.
struct Function {
  struct Parameter {
    std::string_view name;       // empty when it has none
    std::string type;            // as written, without spaces and qualifiers, to tell overloads apart
    size_t first = 0, last = 0;  // its tokens but for a default
    std::string_view value;      // that default; empty without one
  };

  std::string owner;  // "Kel::Outer::Inner"; the namespace alone for a free function
  std::string name;
  std::string_view result;  // empty for a constructor
  std::vector<Parameter> parameters;
  std::string qualifiers;  // " const"
  size_t begin = 0;
  size_t signature = 0;        // its last token before the initialisers and the body
  size_t open = 0, close = 0;  // the braces of its body; 0 without one
  bool isMember = false;       // declared inside its class
  bool isStatic = false, isConst = false, isTemplate = false, isDeleted = false;
  bool isConstant = false;  // constexpr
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
  std::string name;       // "Kel::Outer::Inner"
  std::string nameSpace;  // "Kel"; holds a "?" where one has no name
  bool isTemplate = false;
  bool isReflected = false;                  // its objects tell their own type
  std::vector<std::string_view> bases;       // as written, but for their arguments
  std::vector<std::string_view> arguments;   // of each base, without the angle brackets
  std::vector<std::string_view> parameters;  // of the template
  std::string_view word;                     // "class", "struct" or "union"
  size_t open = 0;                           // the brace before its members
  bool isPublic = true;                      // with all classes around it
};

struct Enumeration {
  std::string name;
  std::vector<std::string_view> members;
  size_t place = 0;  // of its name
  bool isPublic = true;
};

// What a file declares in its namespaces and classes. It reads plain C++ laid out by clang-format: a macro
// that stands for a declaration has a line of its own.
struct Declarations {
  std::vector<Class> classes;
  std::vector<Enumeration> enumerations;
  std::vector<Variable> variables;
  std::map<std::string_view, std::string_view> aliases;  // what names stand for
  std::vector<std::string> delegates;                    // names given to kinds of callbacks
  std::vector<Function> functions;
};
Declarations ReadDeclarations(const std::vector<Token>& tokens);
