/*
 * Keeps what is declared in the source files and answers questions about it: what a name means in
 * a scope, which headers a piece of code needs, and which declaration belongs to a definition. A
 * SourceFile splits its text into tokens and reads the declarations from them; Learn then enters
 * these into the shared maps. The maps hold pointers into the files, so a file must stay where it
 * is for as long as the Classes are used. The answers cover only files that were learned before.
 */
#include "Classes.h"

#include <algorithm>
#include <array>

#include "Patchable.h"

namespace {

// Compares whole tokens, so a longer name that merely contains one of these words doesn't count.
bool IsForFiles(const Token& token)
{
  constexpr std::array<std::string_view, 7> words = {"Files",    "filesystem", "fstream", "ifstream",
                                                     "ofstream", "fopen",      "popen"};
  return std::find(words.begin(), words.end(), token.text) != words.end();
}

// Looks for the name in this scope and then in the ones around it.
template <class Map>
auto FindFrom(const Map& all, std::string_view name, std::string scope)
{
  // Such a name is looked up only in the outermost scope.
  if (name.starts_with("::")) return all.find(name.substr(2));
  // For "C" in the scope "A::B" this tries "A::B::C" and "A::C", and "C" follows after the loop.
  // The innermost match wins.
  while (!scope.empty()) {
    const auto found = all.find(scope + "::" + std::string(name));
    if (found != all.end()) return found;
    const size_t outer = scope.rfind("::");
    scope.erase(outer == std::string::npos ? 0 : outer);
  }
  return all.find(name);
}

}  // namespace

// The tokens are views into the text, so they are read from the member and not from the parameter,
// which has been moved from. For this the class must declare text before tokens, and tokens before
// declarations.
SourceFile::SourceFile(std::string include, std::string text)
    : include(std::move(include)),
      text(std::move(text)),
      tokens(ReadTokens(this->text)),
      declarations(ReadDeclarations(tokens))
{
}

// Both ends are included. Tokens that touch stay together, so "A::B" gets no spaces.
std::string SourceFile::TextOf(size_t first, size_t last) const
{
  std::string line;
  for (size_t i = first; i <= last; i++) {
    // A space stands for all that is between two tokens, also for a comment.
    if (i > first && tokens[i - 1].text.end() != tokens[i].text.begin()) line += ' ';
    line += tokens[i].text;
  }
  return line;
}

std::string SourceFile::ParametersOf(const Function& function) const
{
  std::string list;
  for (const auto& parameter : function.parameters) {
    if (!list.empty()) list += ", ";
    list += TextOf(parameter.first, parameter.last);
  }
  return list;
}

void Classes::Learn(const SourceFile& file, bool isOfGame)
{
  const auto& [types, enumerations, variables, aliases, named, functions] = file.declarations;
  // Replaces an earlier entry of the same name together with its methods. So the types must be
  // entered before the functions below add to them.
  for (const Class& found : types) classes_[found.name] = {found, &file, isOfGame, {}};
  delegates.insert(delegates.end(), named.begin(), named.end());
  for (const Enumeration& found : enumerations) enumerations_[found.name] = &found;
  // Unlike with classes, the first meaning of a name is kept.
  for (const Alias& alias : aliases) aliases_.emplace(alias.name, alias.meaning);
  const bool handlesFiles = std::any_of(file.tokens.begin(), file.tokens.end(), IsForFiles);
  for (const Function& function : functions) {
    // If the class isn't known, this makes an entry without a file; the searches therefore check
    // file before they use it.
    if (function.isMember) classes_[function.owner].methods.push_back(&function);
    // One such word anywhere in the file is enough to mark the owners of all functions with a body
    // in it.
    if (handlesFiles && function.open) handlingFiles_.insert(function.owner);
  }
}

void Classes::FindIncludes(const SourceFile& file, size_t first, size_t last, const std::string& scope,
                           std::set<std::string>& includes) const
{
  const auto& tokens = file.tokens;
  size_t begin = first;  // where a name begins, with its namespaces
  for (size_t i = first; i <= last; i++) {
    // At the end of "A::B::C" begin is still at "A", so both "A::B::C" and "C" are looked up, and
    // "A::B" and "B" before them.
    if (i == first || !(tokens[i - 1] == "::" || tokens[i] == "::")) begin = i;
    const std::string_view end = tokens[i].text;
    // The name is cut straight from the text, which works because both tokens are views into the
    // same string.
    const char* start = tokens[begin].text.data();
    if (begin != i) FindIncludes({start, end.data() + end.size()}, scope, includes);
    FindIncludes(end, scope, includes);
  }
}

// Tells whether the tokens name a class inside the owner that is declared in a .cpp file, where no
// other file can include it.
bool Classes::NameHidden(const SourceFile& file, size_t first, size_t last, const std::string& owner) const
{
  const auto begin = file.tokens.begin();
  return std::any_of(begin + static_cast<long>(first), begin + static_cast<long>(last) + 1,
                     [&](const Token& token) {
                       const Entry* found = Find(owner + "::" + std::string(token.text));
                       return found && found->file && found->file->include.ends_with(".cpp");
                     });
}

void Classes::FindIncludes(std::string_view name, const std::string& scope, std::set<std::string>& includes,
                           int depth) const
{
  const Entry* found = Find(name, scope);
  if (found && found->file && found->file->include.ends_with(".h")) includes.insert(found->file->include);
  const auto alias = aliases_.find(name);
  if (alias == aliases_.end() || depth == 3) return;  // the limit is for names that stand for each other
  // The meaning may be made of several names, so each of its tokens is looked up. With the limit,
  // at most three aliases are followed in a row.
  for (const Token& word : ReadTokens(alias->second)) FindIncludes(word.text, scope, includes, depth + 1);
}

const Classes::Entry* Classes::Find(std::string_view name) const
{
  const auto found = classes_.find(name);
  return found == classes_.end() ? nullptr : &found->second;
}

const Classes::Entry* Classes::Find(std::string_view name, const std::string& scope) const
{
  const auto found = FindFrom(classes_, name, scope);
  return found == classes_.end() ? nullptr : &found->second;
}

const Enumeration* Classes::FindEnumeration(std::string_view name, const std::string& scope) const
{
  const auto found = FindFrom(enumerations_, name, scope);
  return found == enumerations_.end() ? nullptr : found->second;
}

const Function* Classes::FindDeclaration(const Entry& owner, const Function& definition, int& overload)
{
  const auto sameTypes = [&](const Function& method) {
    // Parameter lists of different length are unequal too, as std::equal gets both ends.
    return method.isConst == definition.isConst &&
           std::equal(method.parameters.begin(), method.parameters.end(), definition.parameters.begin(),
                      definition.parameters.end(),
                      [](const auto& a, const auto& b) { return a.type == b.type; });
  };
  const Function* best = nullptr;
  int number = 0;
  for (const Function* method : owner.methods) {
    if (method->name != definition.name || method->isDeleted) continue;
    // Equal types always win. Otherwise the first method with as many parameters is taken, for
    // types that are only written differently.
    const bool isBetter =
        sameTypes(*method) || (!best && method->parameters.size() == definition.parameters.size());
    if (isBetter) {
      best = method;
      overload = number;
    }
    // Methods with an obstacle don't count. If the second of three overloads has one, the third
    // gets the number 1. When nothing fits, overload stays as it was.
    if (Obstacle(*method).empty()) number++;
  }
  return best;
}
