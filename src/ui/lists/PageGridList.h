#pragma once

#include "ui/lists/GridList.h"

class CustomButton;

// Shows a long list in pages. The cells are in a child with a `GridList`. The buttons are "LeftButton" and
// "RightButton", and "GridNum/GridNum" shows the page, for example "2/5".
class PageGridList : public Component {
  REFLECTED
 public:
  using PageChangeDelegate = Delegate<void(int pageNum, const Args& pageData)>;

  PageChangeDelegate OnPageChange;
  bool m_ArrayButtonAutoHide = false;  // hides a button that can't be used instead of making it gray

  void SetDatas(const Args& data);
  void JumpToData(const Value& data);
  int GetPageNumByData(const Value& data) const;  // -1 when it isn't in the list
  Args curPageDatas() const;
  void UpdatePage();

 protected:
  void Awake() override;

 private:
  void OnLeftButtonClick(Object* go);
  void OnRightButtonClick(Object* go);
  void Turn(int by);
  void ShowButton(const Ref<Object>& button, bool isOn) const;

  Ref<Object> LeftButton, RightButton, GridNum, GridList;
  Ref<::GridList> grid_;
  int OneGridNum = 0, curPageNum = 0, MaxPageNum = 0;
  Args mData;
};
