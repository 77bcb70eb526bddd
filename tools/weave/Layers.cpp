/*
 * Ranks folders by layer and reads a file's text line by line for includes that reach upward. The
 * constructor fills the map from folder to layer number, and Of looks up both the file itself and
 * each file it includes. Folders are matched whole, so a subfolder has no layer unless it is
 * listed itself.
 */
#include "Layers.h"

#include <sstream>

namespace {

std::string FolderOf(const std::string& file)
{
  const size_t end = file.rfind('/');
  return end == std::string::npos ? "" : file.substr(0, end);
}

// Returns the path of the file that this line includes, or "" for any other line.
std::string Included(const std::string& line)
{
  static const std::string start = "#include \"";
  return line.starts_with(start) ? line.substr(start.size(), line.find('"', start.size()) - start.size())
                                 : "";
}

}  // namespace

Layers::Layers(const std::vector<std::string>& layers)
{
  for (size_t layer = 0; layer < layers.size(); layer++) {
    std::istringstream names(layers[layer]);
    for (std::string name; std::getline(names, name, '+');) {
      folders_.push_back(name);
      layers_[name] = static_cast<int>(layer);
    }
  }
}

int Layers::Of(const std::string& file) const
{
  const auto layer = layers_.find(FolderOf(file));
  return layer == layers_.end() ? -1 : layer->second;
}

std::vector<std::string> Layers::Faults(const std::string& file, const std::string& text) const
{
  const int own = Of(file);
  // Engine files without a layer go on with -1, so an include from any listed folder, even from
  // layer 0, is a fault.
  if (own < 0 && !file.starts_with("platform/")) return {};
  std::vector<std::string> faults;
  std::istringstream lines(text);
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    number++;
    const std::string included = Included(line);
    if (included.empty() || Of(included) <= own) continue;
    faults.push_back(file + ":" + std::to_string(number) + ": " + FolderOf(file) + " stands below " +
                     FolderOf(included) + " and can't include \"" + included + "\"");
  }
  return faults;
}
