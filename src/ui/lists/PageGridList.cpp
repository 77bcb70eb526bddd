/*
 * Cuts the data into pages with as many entries as the child grid has cells. `SetDatas` works out
 * the last page and starts at the first; the buttons and `JumpToData` change `curPageNum`. All of
 * them end in `UpdatePage`, which brings the buttons, the label, the cells and the listener to the
 * same page. Pages count from 0, and `MaxPageNum` is the number of the last page, not how many
 * there are.
 */
#include "ui/lists/PageGridList.h"

#include <algorithm>

#include "platform/base/Reflection.h"
#include "platform/widgets/Label.h"
#include "ui/parts/CustomButton.h"

REFLECT(PageGridList, Component, m_ArrayButtonAutoHide)

void PageGridList::Awake()
{
  LeftButton = object()->Find("LeftButton");
  RightButton = object()->Find("RightButton");
  GridNum = object()->Find("GridNum/GridNum");
  GridList = object()->Find("GridList");
  // The member `GridList` hides the class of the same name here, so the class needs `::`.
  if (GridList) grid_ = GridList->Get<::GridList>();
  const auto lead = [this](const Ref<Object>& from, void (PageGridList::*to)(Object*)) {
    const auto button = from ? from->Get<CustomButton>() : Ref<CustomButton>();
    if (button) button->successCallBack = {this, to};
  };
  lead(LeftButton, &PageGridList::OnLeftButtonClick);
  lead(RightButton, &PageGridList::OnRightButtonClick);
}

void PageGridList::SetDatas(const Args& data)
{
  // Read here and not in `Awake`, because the grid counts its cells in its own `Awake`, which may
  // run later. The divisions below need a number above 0.
  if (OneGridNum == 0 && grid_) OneGridNum = grid_->GridNum();
  if (OneGridNum <= 0) return;
  mData = data;
  curPageNum = 0;
  // Rounded up, then one less because pages count from 0: 11 entries at 5 per page give 3 - 1 = 2.
  // An empty list gives -1.
  MaxPageNum = (static_cast<int>(data.size()) + OneGridNum - 1) / OneGridNum - 1;
  UpdatePage();
}

void PageGridList::UpdatePage()
{
  ShowButton(LeftButton, curPageNum > 0);
  ShowButton(RightButton, curPageNum < MaxPageNum);
  const auto label = GridNum ? GridNum->Get<Label>() : Ref<Label>();
  if (label) label->SetText(std::to_string(curPageNum + 1) + "/" + std::to_string(MaxPageNum + 1));
  const Args shown = curPageDatas();
  if (grid_) grid_->SetDatas(shown);
  if (OnPageChange) OnPageChange(curPageNum, shown);
}

void PageGridList::ShowButton(const Ref<Object>& button, bool isOn) const
{
  if (!button) return;
  if (m_ArrayButtonAutoHide) return button->SetActive(isOn);
  if (const auto press = button->Get<CustomButton>()) press->SetBtnEnable(isOn);
}

Args PageGridList::curPageDatas() const
{
  const auto count = static_cast<int>(mData.size());
  // Both ends stop at the number of entries: page 2 of 11 entries at 5 per page goes from 10 to 11
  // and holds one entry.
  const int first = std::min(curPageNum * OneGridNum, count), end = std::min(first + OneGridNum, count);
  return Args(mData.begin() + first, mData.begin() + end);
}

void PageGridList::OnLeftButtonClick(Object*)
{
  Turn(-1);
}

void PageGridList::OnRightButtonClick(Object*)
{
  Turn(1);
}

// A second tap may come before the button is gray, so check the page.
void PageGridList::Turn(int by)
{
  // `std::clamp` needs an upper bound that isn't below the lower one, so the -1 of an empty list
  // is raised to 0.
  const int page = std::clamp(curPageNum + by, 0, std::max(MaxPageNum, 0));
  if (page == curPageNum) return;
  curPageNum = page;
  UpdatePage();
}

int PageGridList::GetPageNumByData(const Value& data) const
{
  if (data.isNone() || OneGridNum <= 0) return -1;
  const auto found =
      std::find_if(mData.begin(), mData.end(), [&](const Value& other) { return other.IsSame(data); });
  // The entry at index 7 with 5 per page is on page 1.
  return found == mData.end() ? -1 : static_cast<int>(found - mData.begin()) / OneGridNum;
}

void PageGridList::JumpToData(const Value& data)
{
  const int page = GetPageNumByData(data);
  if (page < 0 || page == curPageNum) return;
  curPageNum = page;
  UpdatePage();
}
