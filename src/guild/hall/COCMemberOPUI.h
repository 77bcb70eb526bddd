#pragma once

#include <memory>
#include <string>

#include "items/town/COCTypes.h"
#include "platform/scene/Object.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"

class COCInfo;

// A menu beside the finger with everything that the player can do with a member of the same guild.
class COCMemberOPUI : public Component {
  REFLECTED
 public:
  Ref<Object> m_GOFloatOPRoot;
  Ref<Panel> m_List;     // the menu stays below its upper edge, as the window's tabs are above
  Ref<Sprite> m_Ground;  // its height depends on the number of buttons
  Ref<GridLayout> m_GridOP;
  Ref<Object> m_GridOPTemplate;

  void Show(Vec2 pos, const std::shared_ptr<COCInfo>& cocInfo, int opDstUserId,
            const std::string& opDstUsername, const Delegate<void()>& opCallback);
  void Hide() { object()->SetActive(false); }

  // Only for scripts
  void RecalcDepth(int baseDepth) { object()->Get<Panel>()->depth = baseDepth + 1; }

 private:
  void __OnBtnOPClicked(COCMemberOP op);

  std::shared_ptr<COCInfo> m_COCInfo;
  int m_OPDstUserId = 0;
  std::string m_OPDstUsername;
  Delegate<void()> m_OPCallback;
};
