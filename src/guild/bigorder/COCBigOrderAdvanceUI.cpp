/*
 * Counts down to the end of the advance phase. `OnOpen` takes the order from the parameters or
 * else requests it, and both ways end in `Show`, which keeps the order only in that phase.
 * `Update` then rewrites the time and leaves once it has run out.
 */
#include "guild/bigorder/COCBigOrderAdvanceUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/time/TimeStringFormat.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/bigorder/COCBigOrderInfo.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCUtility.h"
#include "platform/base/Reflection.h"

REFLECT(COCBigOrderAdvanceUI, UIBasePanel, m_BtnHelpTip, m_LBTitle, m_LBLeftTimeTip, m_LBLeftTime)

void COCBigOrderAdvanceUI::Open(const OpenParam& param)
{
  KelEngine::UI::UIModule::Instance()
      ->GetWindow(WindowName::COCBigOrderAdvanceUI)
      ->Open({std::make_shared<OpenParam>(param)});
}

void COCBigOrderAdvanceUI::InitPanel()
{
  UIBasePanel::InitPanel();
  m_BtnHelpTip->onClick = [](Object*) { COCUtility::ShowHelp("guild_bigorder"); };
}

void COCBigOrderAdvanceUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // Without an order `Update` does nothing, so the one of an earlier opening can't be counted
  // while the answer is awaited.
  m_COCBigOrderInfo = nullptr;
  m_LBLeftTimeTip->SetText(TextOf("coc_bigorder_advance_left_time_tip"));
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  if (param && param->bigOrder) return Show(param->bigOrder);
  const auto received = [this](const BigOrder& bigOrder, const COCHelper::COCInfoPtr&) { Show(bigOrder); };
  COCHelper::Automatic()->GetBigOrderInfo({this, received}, true);
}

void COCBigOrderAdvanceUI::Show(const BigOrder& bigOrder)
{
  // The answer may come after the window was hidden.
  if (!object()->activeInScene()) return;
  if (!bigOrder || bigOrder->bigOrderPhase() != COCBigOrderPhase::Advance) return Leave();
  m_COCBigOrderInfo = bigOrder;
}

void COCBigOrderAdvanceUI::Update()
{
  if (!m_COCBigOrderInfo) return;
  const int left = m_COCBigOrderInfo->bigOrderPhaseLeftTime();
  // The text stops at zero, but leaving takes a negative time, so at exactly 0 the window still
  // stays.
  m_LBLeftTime->SetText(TimeStringFormat::Format(std::max(left, 0), TimeStringFormat::Mode_Simple));
  if (left < 0) Leave();
}
