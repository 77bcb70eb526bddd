/*
 * Fills the window from the workshop it is opened with and keeps that workshop in `info` for later
 * refreshes. OnOpen sets the title and the product pages, then ShowSlots draws the slots, the
 * marks beside the products and the drop area together. Turning a page renews only the marks,
 * while UpdateSlots runs ShowSlots again for the same workshop.
 */
#include "production/workshops/BuildingWorkmenPanel.h"

#include "engine/windows/WindowName.h"
#include "items/goods/ID.h"
#include "items/town/GuideAnswers.h"
#include "platform/base/Reflection.h"
#include "platform/input/Collider.h"
#include "production/making/BuildingWorkmenProxy.h"

REFLECT(BuildingWorkmenPanel, UIBasePanel, CenterAnchor, PageGridList, SlotList, GoList, Title, UpdateSlots)

void BuildingWorkmenPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  PageGridList->OnPageChange = {this, &BuildingWorkmenPanel::PageChange};
}

void BuildingWorkmenPanel::OnOpen(const Args& param)
{
  UIBasePanel::OnOpen(param);
  info = Arg<BuildingWorkmenInfoPtr>(param, 0);
  // Without a workshop nothing is filled. `info` is then null, which UpdateSlots and Locating
  // check before they use it.
  if (!info) return;
  Title->SetText(ID::ItemName(info->config->workmenId()));
  PageGridList->SetDatas(Args(info->produces.begin(), info->produces.end()));
  ShowSlots();
}

void BuildingWorkmenPanel::PageChange(int, const Args& pageData)
{
  GoList->SetDatas(pageData);
}

void BuildingWorkmenPanel::UpdateSlots(const Args& args)
{
  if (!args.empty() && info && Arg<BuildingWorkmenInfoPtr>(args, 0) == info) ShowSlots();
}

// Needs a workshop in `info`; both callers check that first.
void BuildingWorkmenPanel::ShowSlots()
{
  const auto slots = info->slotQueue->CanShowSlots();
  SlotList->SetDatas(Args(slots.begin(), slots.end()));
  GoList->SetDatas(PageGridList->curPageDatas());
  UpdateSlotCollider(info, slots);
  // The guide waits until the player finishes a product for gems. If a product is finished already, the guide
  // goes on.
  if (GuideAnswers::IsWaitingFor(WindowName::BuildingWorkmenPanel, "SkipBtn") &&
      !BuildingWorkmenProxy::Automatic()->GetDoneProduces(info).empty())
    GuideAnswers::TellAndTry();
}

// The area onto which products are dropped. It covers the slots, which have two rows when there are seven or
// more.
void BuildingWorkmenPanel::UpdateSlotCollider(const BuildingWorkmenInfoPtr&,
                                              const std::vector<SlotPtr>& slots)
{
  const auto collider = SlotList->object()->Get<Collider>();
  if (!collider) return;
  const auto count = static_cast<int>(slots.size());
  // Up to five slots, the left edge stays at -340 and each slot adds 100 to the width. Three slots
  // give width 340 around -170, so -340 to 0; five give 540 around -70, so -340 to 200. From six
  // on, the width is 680 around 0, which keeps the same left edge. The second row doubles the
  // height and moves the centre from 63 to 0, so the area grows downwards.
  const auto more = static_cast<float>(count - 3);
  collider->size = count <= 5 ? Vec3(100 * more + 340, 125) : Vec3(680, count == 6 ? 125 : 250);
  collider->center = count <= 5 ? Vec3(50 * more - 170, 63) : Vec3(0, count == 6 ? 63 : 0);
}

void BuildingWorkmenPanel::Locating(int LocatingEntityID)
{
  if (!info) return;
  // The list was filled with these same pointers, so the product itself can be used to find its
  // page. Without a match the page stays as it is.
  for (const BuildingProducePtr& product : info->produces) {
    if (product->config->produceId() == LocatingEntityID) return PageGridList->JumpToData(product);
  }
}
