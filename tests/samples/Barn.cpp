/*
 * Keeps a list of crates and answers questions about it through many kinds of parameters and
 * results: copies, pointers into the list, references that are filled, and callbacks. Most methods
 * read `crates_`; `Take` makes it longer, and `First` lets the caller change a crate in place.
 */
#include "samples/Barn.h"

#include <algorithm>

// Answers a copy of the first match, so changing it leaves the barn as it was.
std::optional<Crate> Barn::Find(const std::string& fruit) const
{
  for (const Crate& crate : crates_) {
    if (crate.fruit == fruit) return crate;
  }
  return std::nullopt;
}

// Compares the fruit alone; a crate with another count is still found, and an empty optional gives
// false.
bool Barn::Has(const std::optional<Crate>& crate) const
{
  return crate && Find(crate->fruit);
}

Barn::Crates Barn::FindAll(const std::function<bool(const Crate&)>& isWanted) const
{
  Crates found;
  std::copy_if(crates_.begin(), crates_.end(), std::back_inserter(found), isWanted);
  return found;
}

int Barn::Count(const Crates& crates) const
{
  int count = 0;
  for (const Crate& crate : crates) count += crate.count;
  return count;
}

std::map<std::string, Crate> Barn::ByFruit() const
{
  std::map<std::string, Crate> all;
  // Of several crates with the same fruit, the last one stays.
  for (const Crate& crate : crates_) all[crate.fruit] = crate;
  return all;
}

const Crate* Barn::Largest() const
{
  // Goes by position, not by `count`: the crate added last is answered.
  return crates_.empty() ? nullptr : &crates_.back();
}

Crate* Barn::First()
{
  return &crates_.front();
}

bool Barn::Weigh(int& weight, std::string& unit) const
{
  // Adds to what the caller passes, while the unit is overwritten: with the first two crates a
  // weight of 1 becomes 9.
  weight += Count(crates_);
  unit = "kg";
  return true;
}

void Barn::Fill(Crates& crates) const
{
  crates.insert(crates.end(), crates_.begin(), crates_.end());
}

int Barn::Take(std::unique_ptr<Crate> crate)
{
  // Adding may move the whole list, so pointers from `First` and `Largest` and references from
  // `At` don't hold after it.
  crates_.push_back(*crate);
  return static_cast<int>(crates_.size());
}

int Barn::Sum(std::initializer_list<int> counts)
{
  int sum = 0;
  for (const int count : counts) sum += count;
  return sum;
}

Barn::Doors Barn::Paint(const Doors& colours, std::array<int, 2>& litres) const
{
  litres = {1, 2};
  return colours;
}

std::string Barn::Read(const Value& reply) const
{
  return reply.As<Json>().ToText();
}

std::string Barn::Words(const Args& words) const
{
  // The number of words comes first, so no words give "0".
  std::string text = std::to_string(words.size());
  for (const Value& word : words) text += " " + word.ToText();
  return text;
}
