#include "Classes.h"

#include <algorithm>

SourceFile::SourceFile(std::string include, std::string text)
    : include(std::move(include)),
      text(std::move(text)),
      tokens(ReadTokens(this->text)),
      declarations(ReadDeclarations(tokens))
{
}

void Classes::Learn(const SourceFile& file)
{
  for (const Class& found : file.declarations.classes) classes_[found.name] = {found, file.include, {}};
  const auto& named = file.declarations.delegates;
  delegates.insert(delegates.end(), named.begin(), named.end());
  for (const Function& function : file.declarations.functions) {
    if (function.isMember) classes_[function.owner].methods.push_back(&function);
  }
}

const Classes::Entry* Classes::Find(std::string_view name) const
{
  const auto found = classes_.find(name);
  return found == classes_.end() ? nullptr : &found->second;
}

const Classes::Entry* Classes::Find(std::string_view name, std::string scope) const
{
  while (!scope.empty()) {
    if (const Entry* found = Find(scope + "::" + std::string(name))) return found;
    const size_t outer = scope.rfind("::");
    scope.erase(outer == std::string::npos ? 0 : outer);
  }
  return Find(name);
}

const Function* Classes::FindDeclaration(const Entry& owner, const Function& definition, int& overload)
{
  const auto sameTypes = [&](const Function& method) {
    return method.isConst == definition.isConst &&
           std::equal(method.parameters.begin(), method.parameters.end(), definition.parameters.begin(),
                      definition.parameters.end(),
                      [](const auto& a, const auto& b) { return a.type == b.type; });
  };
  const Function* best = nullptr;
  int number = 0;
  for (const Function* method : owner.methods) {
    if (method->name != definition.name || method->isDeleted) continue;
    const bool isBetter =
        sameTypes(*method) || (!best && method->parameters.size() == definition.parameters.size());
    if (isBetter) {
      best = method;
      overload = number;
    }
    number++;
  }
  return best;
}
