/*
 * Builds a menu of the operations allowed on one guild member and carries out the chosen one. Show
 * stores the target and the callback, makes a button for each operation and places the menu one
 * frame later. A tap passes the stored target to DoCOCMemberOP, and its status decides whether the
 * menu closes and the callback runs.
 */
#include "guild/hall/COCMemberOPUI.h"

#include <algorithm>

#include "core/time/Defer.h"
#include "guild/members/COCInfo.h"
#include "guild/members/COCInfoHelper.h"
#include "guild/members/COCNetHelper.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Utility.h"

REFLECT(COCMemberOPUI, Component, m_GOFloatOPRoot, m_List, m_Ground, m_GridOP, m_GridOPTemplate, Hide)

void COCMemberOPUI::Show(Vec2 pos, const std::shared_ptr<COCInfo>& cocInfo, int opDstUserId,
                         const std::string& opDstUsername, const Delegate<void()>& opCallback)
{
  m_COCInfo = cocInfo;
  m_OPDstUserId = opDstUserId;
  m_OPDstUsername = opDstUsername;
  m_OPCallback = opCallback;
  const auto offered = COCInfoHelper::Instance()->GetMemberOPList(cocInfo->GetCOCMemeberRight(opDstUserId));
  if (offered.empty()) return;

  // The menu must be active while its buttons are arranged. It is shown in the next frame, at the right
  // place.
  object()->SetActive(true);
  const auto buttons =
      Utility::ResizeByTemplate(m_GridOP, m_GridOPTemplate, static_cast<int>(offered.size()));
  for (size_t i = 0; i < offered.size(); i++) {
    Utility::SetText(buttons[i], "lb_btn", ID::ToCOCMemberOPString(static_cast<int>(offered[i])));
    Utility::SetPicture(buttons[i], "btn", offered[i] == COCMemberOP::Remove ? "button_red" : "button_blue");
    EventListener::Get(*Utility::FindGameObject(buttons[i], "btn"))->onClick = {
        this, [this, op = offered[i]](Object*) { __OnBtnOPClicked(op); }};
  }
  constexpr int edges = 40;
  // Three operations in cells 60 high give 3 * 60 + 40 = 220.
  m_Ground->height = static_cast<int>(m_GridOP->cellHeight) * static_cast<int>(offered.size()) + edges;
  object()->SetActive(false);
  Defer::Frames(1, {this, [this, pos] {
                      // The page may have been hidden during that frame. Then the menu must not
                      // appear.
                      if (!object()->parent()->activeInScene()) return;
                      object()->SetActive(true);
                      Utility::FitOnScreenEx(Ui::camera(), *m_GOFloatOPRoot, Vec3(pos));
                      const float top = object()->ToLocal(m_List->worldCorners()[2]).y;
                      float& bottom = m_GOFloatOPRoot->localPosition.y;
                      // The upper edge, bottom plus height, may not pass top. With top at 300 and
                      // a height of 220, a root at 150 moves down to 80, while one at 50 stays.
                      bottom = std::min(bottom, top - static_cast<float>(m_Ground->height));
                    }});
}

void COCMemberOPUI::__OnBtnOPClicked(COCMemberOP op)
{
  const auto done = [this](COCNetStatus status) {
    // After a failure the menu stays open for another try. Cancelling closes it without the
    // callback, as there is no change to draw.
    if (status != COCNetStatus::Success && status != COCNetStatus::Cancel)
      return COCNetHelper::Instance()->ShowNetStatusInfo(status);
    Hide();
    if (status == COCNetStatus::Success) m_OPCallback();
  };
  m_COCInfo->DoCOCMemberOP(m_OPDstUserId, m_OPDstUsername, op, {this, done});
}
