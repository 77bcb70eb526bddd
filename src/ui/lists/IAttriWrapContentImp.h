#pragma once

#include <vector>

#include "platform/base/Delegate.h"
#include "ui/lists/AttriWrapContent.h"

// The cells of a scrolling list: a few lines that are used again for other data.
class IAttriWrapContentImp {
 public:
  using Line = std::vector<Ref<Object>>;
  using UpdateCallback = Delegate<void(Object* line, int index, int realIndex)>;

  virtual ~IAttriWrapContentImp() = default;
  virtual void CreateContents(AttriWrapContent::Movement movement, const Ref<Object>& ItemPrefab) = 0;
  virtual void ResetChildrenPosition() = 0;  // moves them to the start and calls the callback for each line
  virtual void AddUpdateCallBack(const UpdateCallback& callback) = 0;
  virtual void SetEnable(bool bEnable) = 0;  // whether lines are used again while scrolling
  virtual void SetActive(bool bEnable) = 0;  // shows or hides the cells
  virtual void UpdateAttri(int DataCount) = 0;
  virtual bool HaveGenerateObjects() const = 0;
  virtual const std::vector<Line>& GetGameObjects() const = 0;  // in their order on the screen
  virtual Line getGameObjectsByIndex(int index) const = 0;
};
