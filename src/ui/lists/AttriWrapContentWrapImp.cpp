/*
 * Builds the lines of cells that a `WrapList` moves around, and keeps them in `mGameObjects` in
 * the order of their places. In a vertical list a line is a row, in a horizontal one a column.
 * `CreateContents` must run before cells can be shown or fetched, and `ResetChildrenPosition`
 * collects them again after lines have moved. `UpdateAttri` turns the number of data into the
 * range of lines that may be scrolled to.
 */
#include "ui/lists/AttriWrapContentWrapImp.h"

#include <algorithm>

#include "ui/lists/DataWrapContentItem.h"

namespace {

// From left to right, or from top to bottom. This is the order of the `WrapList`.
std::vector<Ref<Object>> InOrder(const Object& parent, bool isDownward)
{
  // Objects that are leaving are still among the children, but must not be used as cells.
  std::vector<Ref<Object>> children;
  for (Object* child : parent.children()) {
    if (!child->isLeaving()) children.emplace_back(child);
  }
  std::stable_sort(children.begin(), children.end(), [&](const auto& a, const auto& b) {
    // A larger y is higher up, so it comes first.
    return isDownward ? a->localPosition.y > b->localPosition.y : a->localPosition.x < b->localPosition.x;
  });
  return children;
}

}  // namespace

// The limits are at least 1, as `UpdateAttri` divides by them.
AttriWrapContentWrapImp::AttriWrapContentWrapImp(Ref<WrapList> wrapScript, int CellHeight, int CellWidth,
                                                 int ColLimit, int RowLimit)
    : mWrapScript(std::move(wrapScript)),
      mCellHeight(CellHeight),
      mCellWidth(CellWidth),
      mColLimit(std::max(ColLimit, 1)),
      mRowLimit(std::max(RowLimit, 1))
{
}

void AttriWrapContentWrapImp::CreateContents(AttriWrapContent::Movement movement,
                                             const Ref<Object>& ItemPrefab)
{
  mMovement = movement;
  if (!mWrapScript) return;
  if (!HaveGenerateObjects()) {
    // The distance from one line to the next, in the direction of scrolling.
    mWrapScript->itemSize = isVertical() ? mCellHeight : mCellWidth;
    // Centres the columns: 3 of 100 start at -100, so they are at -100, 0 and 100.
    const auto left = static_cast<float>(-(mColLimit - 1) * mCellWidth) / 2;
    mWrapScript->object()->localPosition = isVertical() ? Vec3(left, 0) : Vec3();
    // One more line than is visible, so that one can move to the other end while the view is full.
    const int lines = (isVertical() ? mRowLimit : mColLimit) + 1;
    for (int i = 0; i < lines; i++) MakeLine(i, ItemPrefab);
  }
  GenerateGameObjects();
}

void AttriWrapContentWrapImp::MakeLine(int number, const Ref<Object>& ItemPrefab)
{
  const auto right = [&](int place) { return Vec3(static_cast<float>(mCellWidth * place), 0); };
  const auto down = [&](int place) { return Vec3(0, static_cast<float>(-mCellHeight * place)); };
  const Ref<Object> line = Object::New("line" + std::to_string(number), mWrapScript->object());
  line->localPosition = isVertical() ? down(number) : right(number);
  const int cells = ItemPrefab ? (isVertical() ? mColLimit : mRowLimit) : 0;
  for (int i = 0; i < cells; i++) {
    const Ref<Object> cell = ItemPrefab->Clone(line);
    // Each cell needs this component, even if the prefab has none.
    if (!cell->Get<DataWrapContentItem>()) cell->Add<DataWrapContentItem>();
    cell->localPosition = isVertical() ? right(i) : down(i);
  }
}

void AttriWrapContentWrapImp::GenerateGameObjects()
{
  mGameObjects.clear();
  if (!mWrapScript) return;
  // Sorted by position because scrolling changes the order of the lines. The cells of a line are
  // sorted along the other axis.
  for (const auto& line : InOrder(*mWrapScript->object(), isVertical())) {
    mGameObjects.push_back(InOrder(*line, !isVertical()));
  }
}

void AttriWrapContentWrapImp::ResetChildrenPosition()
{
  if (!mWrapScript) return;
  // Both this class and the `WrapList` sort again, so that they agree on which line is first.
  GenerateGameObjects();
  mWrapScript->SortByPlace();
}

void AttriWrapContentWrapImp::AddUpdateCallBack(const UpdateCallback& callback)
{
  if (mWrapScript) mWrapScript->onInitializeItem += callback;
}

void AttriWrapContentWrapImp::SetEnable(bool bEnable)
{
  if (mWrapScript) mWrapScript->SetEnabled(bEnable);
}

void AttriWrapContentWrapImp::SetActive(bool bEnable)
{
  // Switches the cells but not their lines, and reaches just those found by the last
  // `GenerateGameObjects`.
  for (const Line& line : mGameObjects) {
    for (const auto& cell : line) {
      if (cell) cell->SetActive(bEnable);
    }
  }
}

// In a vertical list the indexes are 0, -1, -2 and so on.
void AttriWrapContentWrapImp::UpdateAttri(int DataCount)
{
  if (!mWrapScript) return;
  const int limit = isVertical() ? mColLimit : mRowLimit;
  // Rounds up, so a line that is partly filled counts. 10 data with 3 in a line need 4 lines, so
  // `last` is 3 and a vertical list runs from -3 to 0.
  const int last = (DataCount + limit - 1) / limit - 1;
  mWrapScript->minIndex = isVertical() ? -last : 0;
  mWrapScript->maxIndex = isVertical() ? 0 : last;
}

bool AttriWrapContentWrapImp::HaveGenerateObjects() const
{
  // Lines that are already in the layout count too, and then none are made.
  return mWrapScript && mWrapScript->object()->childCount() > 0;
}

IAttriWrapContentImp::Line AttriWrapContentWrapImp::getGameObjectsByIndex(int index) const
{
  // The index is a place in the sorted lines, not a number of the data. Outside the range the line
  // is empty.
  return index >= 0 && index < static_cast<int>(mGameObjects.size()) ? mGameObjects[index] : Line();
}
