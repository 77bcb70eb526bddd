/*
 * Turns the tokens of a source file into lists of its classes, functions, variables, enumerations
 * and aliases, in one pass and without a full parse. A declaration is scanned up to its semicolon
 * or body while the marks of its kind are noted, and then goes to the step that stores it.
 * Namespaces and classes lead back into the same scan with a longer scope name. Two shared flags
 * tell whether members are public; a class sets them for its members and puts them back
 * afterwards. Many of the stored names are views of the file's text, which must outlive the
 * result.
 */
#include "Declarations.h"

#include <algorithm>
#include <array>
#include <utility>

namespace {

template <size_t N>
bool IsOneOf(const Token& token, const std::array<std::string_view, N>& words)
{
  return std::find(words.begin(), words.end(), token.text) != words.end();
}

constexpr std::array<std::string_view, 4> classWords = {"class", "struct", "union", "enum"};
// These words can stand right before a bracket without being the name of a function, as in
// "noexcept(true)".
constexpr std::array<std::string_view, 5> notNames = {"decltype", "alignas", "noexcept", "requires",
                                                      "explicit"};
constexpr std::array<std::string_view, 7> beforeResult = {"inline",    "static",    "virtual", "explicit",
                                                          "constexpr", "constinit", "friend"};
constexpr std::array<std::string_view, 5> access = {"public", "protected", "private", "virtual", "final"};
constexpr std::array<std::string_view, 6> notVariables = {"using",  "typedef",       "friend",
                                                          "extern", "static_assert", "template"};
constexpr std::array<std::string_view, 5> beforeType = {"static", "inline", "constexpr", "constinit",
                                                        "mutable"};
constexpr std::array<std::string_view, 5> afterName = {"=", "{", "[", ":", ","};
constexpr std::array<std::string_view, 18> typeWords = {
    "void",     "bool", "char",  "short",    "int",    "long",  "float", "double",   "signed",
    "unsigned", "auto", "const", "volatile", "struct", "class", "enum",  "typename", "size_t"};

// A single capital letter doesn't count, since template parameters such as "T" look like that.
bool IsMacroName(const Token& token)
{
  return token.text.size() > 1 && std::all_of(token.text.begin(), token.text.end(), [](char c) {
           return (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
         });
}

// The text from the first to the last token, as written in the file.
std::string_view Text(const std::vector<Token>& tokens, size_t first, size_t last)
{
  // Both tokens must be views of the same string, and the last must not come before the first. The
  // spaces between them are part of the result.
  const char* begin = tokens[first].text.data();
  return {begin, static_cast<size_t>(tokens[last].text.data() + tokens[last].text.size() - begin)};
}

std::string Join(const std::string& outer, std::string_view inner)
{
  return outer.empty() ? std::string(inner) : outer + "::" + std::string(inner);
}

class Reader {
 public:
  explicit Reader(const std::vector<Token>& tokens) : tokens_(tokens) {}

  Declarations Read()
  {
    ReadScope(0, tokens_.size(), "", nullptr);
    return std::move(found_);
  }

 private:
  // One declaration while it is being read. These are the tokens found so far, outside of all brackets.
  struct Item {
    size_t begin;
    size_t classWord = none, templateWord = none;
    size_t name = none;        // the name of a function
    size_t parameters = none;  // the bracket before its parameters
    // After a "=", brackets and "<" belong to the value and no longer tell the kind of the
    // declaration.
    bool hasValue = false, hasInitialisers = false, isTemplate = false;

    bool isClass() const { return classWord != none; }
    bool isFunction() const { return parameters != none; }
  };
  static constexpr size_t none = std::string_view::npos;

  // The owner is null in a namespace. The loop ends because ReadItem returns a place after the one
  // where it began.
  void ReadScope(size_t begin, size_t end, const std::string& scope, const Class* owner)
  {
    for (size_t i = begin; i < end;) i = ReadItem(i, end, scope, owner);
  }

  // Reads one declaration, and returns where the next one begins.
  size_t ReadItem(size_t begin, size_t end, const std::string& scope, const Class* owner)
  {
    if (const size_t next = SkipMacro(begin, end, scope)) return next;
    Item item{begin};
    for (size_t i = begin; i < end; i++) {
      const Token& token = tokens_[i];
      if (token == ";") {
        if (item.isFunction()) {
          AddFunction(item, i, 0, scope, owner);
        } else if (tokens_[begin] == "using" && i > begin + 3 && tokens_[begin + 2] == "=") {
          AddAlias(begin, i, scope);
        } else if (owner && !item.isClass() && !item.isTemplate) {
          AddVariables(begin, i, *owner);
        }
        return i + 1;
      }
      if (token == "template" && i + 1 < end && tokens_[i + 1] == "<") {
        item.isTemplate = true;
        item.templateWord = i;
        // Jumps over the template parameters, or the "class" in "template <class T>" would be
        // taken for the start of a class.
        i = FindClosingAngle(tokens_, i + 1);
      } else if (token == "operator" && !item.hasValue && !item.isFunction()) {
        item.name = i;
        // The name "operator()" has a pair of brackets of its own, so its parameters begin three
        // tokens on.
        i += i + 1 < end && tokens_[i + 1] == "(" ? 3 : 1;
        while (i < end && !(tokens_[i] == "(")) {
          // "operator Delegate<void()>()" has template arguments, "operator<(…)" has none.
          const bool hasArguments = tokens_[i] == "<" && !(tokens_[i - 1] == "operator");
          i = hasArguments ? FindClosingAngle(tokens_, i) + 1 : i + 1;
        }
        item.parameters = i;
        i = FindClosing(tokens_, i);
      } else if (token == "(") {
        const bool isPointer = tokens_[i + 1] == "*";  // as in "int (*price)(int flowers)"
        // The first bracket after a word makes this a function. Later ones, as in "noexcept(true)"
        // or the initialiser "a_(1)", come when the parameters are known and are only jumped over.
        if (!item.hasValue && !item.isFunction() && !isPointer && i > begin && tokens_[i - 1].isWord() &&
            !IsOneOf(tokens_[i - 1], notNames)) {
          item.name = i - 1;
          item.parameters = i;
        }
        i = FindClosing(tokens_, i);
      } else if (token == "[") {
        i = FindClosing(tokens_, i);
      } else if (token == "<" && !item.hasValue && i > begin && tokens_[i - 1].isWord()) {
        // Otherwise the bracket in "Delegate<void()>" would make "void" the name of a function.
        i = FindClosingAngle(tokens_, i);
      } else if (token == "=") {
        item.hasValue = true;
      } else if (token == ":") {
        if (i == begin + 1 && owner) {
          // In a class that can't be reached from outside, even "public:" leaves the members not
          // public.
          isPublic_ = isReached_ && tokens_[begin] == "public";
          return i + 1;
        }
        item.hasInitialisers = item.isFunction();
      } else if (!item.isClass() && !item.isFunction() && IsOneOf(token, classWords)) {
        item.classWord = i;
      } else if (token == "{") {
        const size_t close = std::min(FindClosing(tokens_, i), end);
        if (tokens_[begin] == "namespace" || tokens_[begin] == "inline" || tokens_[begin] == "extern") {
          // Zero means that "inline" or "extern" began something else, such as an inline function,
          // and the scan goes on.
          if (const size_t next = ReadNamespace(begin, i, close, scope)) return next;
        }
        // In "A() : a_{1}, b_{2} {" the first two braces follow a word and belong to initialisers.
        // The last one follows a "}" and opens the body.
        const bool isInitialiser = item.hasInitialisers && (tokens_[i - 1].isWord() || tokens_[i - 1] == ">");
        if (item.isFunction() && !item.hasValue && !isInitialiser) {
          AddFunction(item, i, close, scope, owner);
          // No semicolon follows a body, so the function ends here. After a class or a value in
          // braces the scan goes on to the semicolon.
          return close + 1;
        }
        if (item.isClass() && !item.isFunction()) ReadClass(item, i, close, scope, owner);
        i = close;
      }
    }
    return end;
  }

  // Skips a macro on a line of its own, with or without arguments. Returns 0 if there is none.
  size_t SkipMacro(size_t begin, size_t end, const std::string& scope)
  {
    if (!IsMacroName(tokens_[begin])) return 0;
    size_t next = begin + 1;
    if (next < end && tokens_[next] == "(") {
      next = FindClosing(tokens_, next) + 1;
      // In "ENUM(Name, a, b)" the comma after the name takes the part of the opening brace, and
      // the last bracket that of the closing one.
      if (tokens_[begin] == "ENUM" || tokens_[begin] == "MEMBER_ENUM")
        AddEnumeration(begin + 2, begin + 3, next - 1, scope);
    }
    if (next >= end) return end;
    // A name in capitals can also be a class. For "FXS()" with its brace or colon on the next line
    // this gives 0, so that it is read as a constructor.
    return tokens_[next].startsLine && !(tokens_[next] == "{") && !(tokens_[next] == ":") ? next : 0;
  }

  size_t ReadNamespace(size_t begin, size_t open, size_t close, const std::string& scope)
  {
    size_t word = begin;
    if (tokens_[word] == "inline") word++;
    if (tokens_[begin] == "extern" && open == begin + 2) {
      ReadScope(open + 1, close, scope, nullptr);
      return close + 1;
    }
    if (!(tokens_[word] == "namespace")) return 0;
    const std::string name = open == word + 1 ? "?" : std::string(Text(tokens_, word + 1, open - 1));
    ReadScope(open + 1, close, Join(scope, name), nullptr);
    return close + 1;
  }

  void ReadClass(const Item& item, size_t open, size_t close, const std::string& scope, const Class* owner)
  {
    if (tokens_[item.classWord] == "enum") return ReadEnumeration(item.classWord, open, close, scope);
    size_t name = item.classWord + 1;
    while (name < open && (tokens_[name] == "[" || tokens_[name] == "alignas")) {
      if (tokens_[name] == "alignas") name++;
      name = FindClosing(tokens_, name) + 1;
    }
    // A class without a name is left out together with its members.
    if (name >= open) return;
    size_t last = name;  // as in "Outer::Inner" or "std::hash"
    while (tokens_[last + 1] == "::") last += 2;
    // The scope of a nested class is a class name, so its namespace comes from the class around
    // it. It also counts as a template when that class is one.
    Class found{Join(scope, Text(tokens_, name, last)), owner ? owner->nameSpace : scope,
                item.isTemplate || (owner && owner->isTemplate)};
    if (tokens_[name] == "std") found.nameSpace = "std";
    for (size_t i = last + 1; i < open; i++) {
      if (!tokens_[i].isWord() || IsOneOf(tokens_[i], access)) continue;
      const size_t first = i;
      while (tokens_[i + 1] == "::") i += 2;
      found.bases.push_back(Text(tokens_, first, i));
      const size_t angle = i + 1;
      if (tokens_[angle] == "<") i = FindClosingAngle(tokens_, angle);
      // A base without arguments gets an empty entry, so that both lists keep the same indexes.
      // "Proxy<Item>" gives the base "Proxy" and the argument "Item".
      found.arguments.push_back(i > angle + 1 ? Text(tokens_, angle + 1, i - 1) : "");
    }
    found.isReflected = tokens_[open + 1] == "REFLECTED";
    found.word = tokens_[item.classWord].text;
    found.open = open;
    found.isPublic = isPublic_;
    if (item.templateWord != none) {
      const size_t end = FindClosingAngle(tokens_, item.templateWord + 1);
      for (size_t i = item.templateWord + 1; i < end; i++) {
        if (tokens_[i] == "class" || tokens_[i] == "typename")
          found.parameters.push_back(tokens_[i + 1].text);
      }
    }
    // The list gets a copy before the members are read, so an outer class comes before its nested
    // ones. The local object serves as their owner, because the list may move its elements when it
    // grows.
    found_.classes.push_back(found);
    // Members can be public only if their class is. Both flags are put back below, so that a
    // nested class doesn't change how the rest of the outer one is read.
    const bool isReached = std::exchange(isReached_, found.isPublic);
    isPublic_ = found.isPublic && found.word != "class";
    ReadScope(open + 1, close, found.name, &found);
    isPublic_ = found.isPublic;
    isReached_ = isReached;
  }

  // Reads, for example, "enum class Name : int { a = 1, b }".
  void ReadEnumeration(size_t word, size_t open, size_t close, const std::string& scope)
  {
    const size_t name = tokens_[word + 1] == "class" ? word + 2 : word + 1;
    if (name < open) AddEnumeration(name, open, close, scope);
  }
  void AddEnumeration(size_t name, size_t before, size_t close, const std::string& scope)
  {
    Enumeration found{Join(scope, tokens_[name].text), {}, name, isPublic_};
    for (size_t i = before + 1; i < close; i++) {
      // The first token after a comma is a name, and the rest up to the next comma is its value.
      // Brackets are jumped over, so "a = Bits(1, 2), b" gives "a" and "b".
      found.members.push_back(tokens_[i].text);
      while (i < close && !(tokens_[i] == ",")) i = tokens_[i] == "(" ? FindClosing(tokens_, i) + 1 : i + 1;
    }
    found_.enumerations.push_back(std::move(found));
  }

  // Reads, for example, "using Name = Delegate<void()>;".
  void AddAlias(size_t begin, size_t end, const std::string& scope)
  {
    found_.aliases.push_back({scope, tokens_[begin + 1].text, Text(tokens_, begin + 3, end - 1)});
    if (tokens_[begin + 3] == "Delegate") found_.delegates.push_back(Join(scope, tokens_[begin + 1].text));
  }

  // Reads, for example, "static inline int a = 1, b;".
  void AddVariables(size_t begin, size_t end, const Class& owner)
  {
    if (IsOneOf(tokens_[begin], notVariables)) return;
    Variable found{owner.name, {}, begin, 0, false, isPublic_};
    while (IsOneOf(tokens_[found.first], beforeType)) {
      if (tokens_[found.first++] == "static") found.isStatic = true;
    }
    // For "static inline int a = 1, b;" the first turn stops at "=" with "a" as the last word and
    // "int" as the type. SkipValue then leads to the comma, and the second turn finds "b" with the
    // same type.
    for (size_t i = found.first; i < end; i = SkipValue(i, end) + 1) {
      size_t name = i;
      for (; i < end && !IsOneOf(tokens_[i], afterName); i++) {
        if (tokens_[i] == "(") return;  // a pointer to a function, which scripts can't use
        if (tokens_[i].isWord()) name = i;
        // The comma in "std::map<int, int> a" must not end the name.
        if (tokens_[i] == "<") i = FindClosingAngle(tokens_, i);
      }
      if (!found.last) found.last = name - 1;
      found.name = tokens_[name].text;
      // Scripts can't get an array as a whole, nor a field that is only some bits of a number.
      const bool isWhole = !(tokens_[i] == "[") && !(tokens_[i] == ":");
      if (isWhole && name > found.first) found_.variables.push_back(found);
    }
  }
  // Returns the place of the comma or semicolon after the value.
  size_t SkipValue(size_t i, size_t end) const
  {
    for (; i < end && !(tokens_[i] == ","); i++) {
      if (tokens_[i] == "(" || tokens_[i] == "[" || tokens_[i] == "{") i = FindClosing(tokens_, i);
      if (tokens_[i] == "<") i = std::min(FindClosingAngle(tokens_, i), end);
    }
    return i;
  }

  // Here `end` is the place of the semicolon or of the opening brace, and a `close` of 0 means
  // that there is no body.
  void AddFunction(const Item& item, size_t end, size_t close, const std::string& scope, const Class* owner)
  {
    Function function;
    function.begin = item.begin;
    function.open = close ? end : 0;
    function.close = close;
    function.isTemplate = item.isTemplate;
    function.isMember = owner != nullptr;
    function.isPublic = isPublic_;
    function.owner = scope;

    size_t name = item.name;
    if (name > item.begin && tokens_[name - 1] == "~") name--;
    function.name = Text(tokens_, name, item.parameters - 1);
    size_t first = name;  // where the name begins, with the classes before it
    while (first > item.begin + 1 && tokens_[first - 1] == "::" && tokens_[first - 2].isWord()) first -= 2;
    // For "int Kel::Outer::Add(int a)" outside of all scopes, the steps go back from "Add" over
    // "Outer" to "Kel", which gives the owner "Kel::Outer".
    if (first != name) function.owner = Join(scope, Text(tokens_, first, name - 2));
    if (first > item.begin && tokens_[first - 1] == "::") function.isTemplate = true;  // as in "List<T>::Add"

    size_t result = item.begin;
    while (result < first && (IsOneOf(tokens_[result], beforeResult) || tokens_[result] == "[")) {
      if (tokens_[result] == "static") function.isStatic = true;
      if (tokens_[result] == "constexpr") function.isConstant = true;
      if (tokens_[result] == "virtual") function.isVirtual = true;
      // A friend is no member of the class that declares it, so nothing is stored.
      if (tokens_[result] == "friend") return;
      result = tokens_[result] == "[" ? FindClosing(tokens_, result) + 1 : result + 1;
    }
    if (result < first) function.result = Text(tokens_, result, first - 1);

    const size_t last = FindClosing(tokens_, item.parameters);
    ReadParameters(function, item.parameters, last);
    function.signature = end - 1;
    for (size_t i = last + 1; i < end; i++) {
      if (tokens_[i] == ":") {
        function.signature = i - 1;
        break;
      }
      if (tokens_[i] == "->") {
        // The type after the arrow replaces the "auto" before the name. It reaches to the end, so
        // the loop must stop before its tokens become qualifiers.
        function.result = Text(tokens_, i + 1, end - 1);
        break;
      }
      if (tokens_[i] == "const") function.isConst = true;
      if (tokens_[i] == "delete") function.isDeleted = true;
      if (tokens_[i] == "override" || tokens_[i] == "final") function.isVirtual = true;
      if (tokens_[i] == "=" && tokens_[i + 1] == "0") function.isPure = true;
      // These two words are allowed only inside of a class. Without them the qualifiers can match
      // those of a definition outside of it.
      if (!(tokens_[i] == "override") && !(tokens_[i] == "final"))
        function.qualifiers += " " + std::string(tokens_[i].text);
    }
    found_.functions.push_back(std::move(function));
  }

  void ReadParameters(Function& function, size_t open, size_t close) const
  {
    for (size_t begin = open + 1; begin < close;) {
      size_t end = begin;
      size_t value = 0;
      while (end < close && !(tokens_[end] == ",")) {
        if (tokens_[end] == "=" && !value) value = end;
        if (tokens_[end] == "(" || tokens_[end] == "[" || tokens_[end] == "{")
          end = FindClosing(tokens_, end);
        // After a "=" this sign may mean "less than", so it counts as a bracket only before the
        // value.
        if (tokens_[end] == "<" && !value) end = FindClosingAngle(tokens_, end);
        end++;
      }
      // The text "int a, int b = Sum(1, 2)" gives two parameters, since the comma in brackets is
      // jumped over. The second one has the value "Sum(1, 2)".
      function.parameters.push_back(ReadParameter(begin, value ? value : end));
      if (value) function.parameters.back().value = Text(tokens_, value + 1, end - 1);
      begin = end + 1;
    }
  }

  Function::Parameter ReadParameter(size_t begin, size_t end) const
  {
    Function::Parameter parameter;
    size_t name = end - 1;
    if (tokens_[name] == "]") {
      while (name > begin && !(tokens_[name] == "[")) name--;
      if (name > begin) name--;
    }
    // The last word can also be the end of a type. "unsigned int", "std::string" and "const Item"
    // have no name, while "Item item" has one.
    const bool isName = name > begin && tokens_[name].isWord() && !IsOneOf(tokens_[name], typeWords) &&
                        !(tokens_[name - 1] == "::") &&
                        !(name == begin + 1 && (tokens_[begin] == "const" || tokens_[begin] == "typename"));
    if (isName) parameter.name = tokens_[name].text;
    parameter.first = begin;
    parameter.last = end - 1;
    // "const std::string& text" becomes "conststring&". Scopes are dropped, so a declaration and a
    // definition agree even if only one of them writes the scope.
    for (size_t i = begin; i < end; i++) {
      if (isName && i == name) continue;
      if (i + 1 < end && tokens_[i + 1] == "::") continue;
      if (!(tokens_[i] == "::")) parameter.type += tokens_[i].text;
    }
    return parameter;
  }

  const std::vector<Token>& tokens_;
  Declarations found_;
  bool isReached_ = true;  // the class that is being read, and all classes around it, are public
  bool isPublic_ = true;   // the members that are being read are public
};

}  // namespace

Declarations ReadDeclarations(const std::vector<Token>& tokens)
{
  return Reader(tokens).Read();
}
