#pragma once

#include <vector>

#include "platform/base/Delegate.h"
#include "platform/base/Enum.h"
#include "platform/scene/Object.h"

ENUM(AttriWrapMovement, Horizontal, Vertical)

// The cells of a list that goes round: few lines of them, which stand for many.
class IAttriWrapContentImp {
 public:
  using Line = std::vector<Ref<Object>>;
  using UpdateCallback = Delegate<void(Object* line, int index, int realIndex)>;

  virtual ~IAttriWrapContentImp() = default;
  virtual void CreateContents(AttriWrapMovement movement, const Ref<Object>& ItemPrefab) = 0;
  virtual void ResetChildrenPosition() = 0;  // from the beginning again; each line is told of
  virtual void AddUpdateCallBack(const UpdateCallback& callback) = 0;
  virtual void SetEnable(bool bEnable) = 0;  // whether lines go round
  virtual void SetActive(bool bEnable) = 0;  // of the cells
  virtual void UpdateAttri(int DataCount) = 0;
  virtual bool HaveGenerateObjects() const = 0;
  virtual const std::vector<Line>& GetGameObjects() const = 0;  // in the order in which one sees them
  virtual Line getGameObjectsByIndex(int index) const = 0;
};
