/*
 * Every gain has its own method, which takes the start point from the event, hands a flight to
 * UIAnimationHelper and gives it a callback for the landing. Experience is set to the event's
 * totals on landing, while coins and gems share AddCurrencyAnimation, which adds only the
 * difference. Until then their amounts stay reachable through flying_, where Flying adds them up.
 * The flights to the other buttons change no number here. Costs don't fly: their difference is
 * applied at once.
 */
#include "core/grid/CommonItemID.h"
#include "engine/sounds/SoundFX.h"
#include "hud/UserInfoMainUI.h"
#include "platform/widgets/Ui.h"
#include "ui/motion/EFX.h"
#include "ui/tips/GameObjectExtends.h"

// Lets gains fly from the place where they were earned to the player's bar. The numbers change when they
// arrive, so several flights are added one after another.

namespace {

void Sparkle(Object* icon)
{
  EFX::Instance()->Attach(icon, FX::EF_jingyanhuoqu);
}

Vec2 PointOf(const Ref<Object>& target)
{
  return GameObjectExtends::GetScreenPosition(target).xy();
}

// Rewinds first, so that a landing during an earlier pulse starts it over. A tween that isn't set
// is skipped, and the callbacks can still go on to change their numbers.
void Pulse(const Ref<ValueTween>& tween)
{
  if (!tween) return;
  tween->ResetToBeginning();
  tween->PlayForward();
}

// Animate only buttons that are visible.
bool IsShown(const Ref<ValueTween>& tween)
{
  return tween && tween->object()->activeInScene();
}

// Overwrites the ends of the tween on every call: x and y begin at 1.05 and settle at 1, whatever
// the layout had set. Pulse alone keeps the ends as they are.
void PulseALittle(const Ref<ValueTween>& tween)
{
  if (!tween) return;
  tween->from = {1.05f, 1.05f, 1, 0};
  tween->to = {1, 1, 1, 0};
  Pulse(tween);
}

}  // namespace

Vec3 UserInfoMainUI::CollectorBtnPos()
{
  return GameObjectExtends::GetScreenPosition(CollettorBtn);
}

void UserInfoMainUI::__AddExpAnimation(const UserExpChangedData& d)
{
  if (!m_GOExpAnimRoot) return;
  // The event is copied, because the callback runs after this method has returned. It sets totals:
  // for gains from 100 to 120 and then from 120 to 150, 20 and 30 fly, and the bar shows 120 after
  // the first landing and 150 after the second.
  const auto landed = [this, d](int, int) {
    SoundFX::Instance()->PlayFx(Sound::Sound_Resouce_GetExp);
    Pulse(m_TweenLevelRoot);
    SetLevel(d.newLevel);
    SetExp(d.newExp, d.newNextLevelExp, UserDataManager::Automatic()->GetMaxExp(d.newLevel));
  };
  // The goods start at the same point and time. Start beside them, so that both numbers can be read.
  const Vec2 beside(48 / Ui::pixelSize(), 0);
  UIAnimationHelper::Instance()->MoveCurrency(CommonItemID::Exp, d.newExp - d.oldExp,
                                              d.animData.startPos.xy() + beside, PointOf(m_GOExpAnimRoot),
                                              {this, landed}, true, &Sparkle, UIAnimationGroup::Exp);
}

void UserInfoMainUI::__AddTokenAnimation(const UserCurrencyChangedData& d)
{
  AddCurrencyAnimation(d, m_GOTokenAnimRoot, UIAnimationGroup::Token, Sound::Sound_Resouce_GetCoin,
                       m_TweenTokenRoot);
}

void UserInfoMainUI::__AddGemAnimation(const UserCurrencyChangedData& d)
{
  AddCurrencyAnimation(d, m_GOGemAnimRoot, UIAnimationGroup::Gem, Sound::Sound_Resouce_GetDiamand,
                       m_TweenGemRoot);
}

void UserInfoMainUI::AddCurrencyAnimation(const UserCurrencyChangedData& d, const Ref<Object>& to,
                                          UIAnimationGroup group, Sound sound, const Ref<ValueTween>& pulse)
{
  if (!to) return;
  const int gained = d.newCount - d.oldCount;
  // The callback below holds the only lasting owner of the amount, and flying_ just watches it.
  // When the callback is destroyed, the amount expires, even if the flight never landed.
  const auto flying = std::make_shared<std::int64_t>(gained);
  // Entries of ended flights are removed here, before a new one is added, so the list doesn't grow
  // with every gain.
  std::erase_if(flying_, [](const auto& other) { return other.second.expired(); });
  flying_.emplace_back(d.type, flying);
  const auto landed = [=, this, type = d.type](int, int) {
    SoundFX::Instance()->PlayFx(sound);
    Pulse(pulse);
    // The amount is set to 0 before the number changes, so it is never counted as both shown and
    // flying. With 50 and 30 in the air Flying returns 80; when the 50 land, the number grows by
    // 50 and Flying returns 30. A second call would add 0.
    SetCurrencyWithDiff(type, std::exchange(*flying, 0));
  };
  UIAnimationHelper::Instance()->MoveCurrency(d.type, gained, d.animData.startPos.xy(), PointOf(to),
                                              {this, landed}, true, &Sparkle, group);
}

std::int64_t UserInfoMainUI::Flying(ItemType type) const
{
  std::int64_t sum = 0;
  for (const auto& [of, amount] : flying_) {
    // An ended flight may still be in the list, so the lock can fail; such an entry adds nothing.
    const auto flying = amount.lock();
    if (flying && of == static_cast<int>(type)) sum += *flying;
  }
  return sum;
}

// What flies comes from animData, not from the type and counts of the change. Landing only plays
// the sound and pulses the button.
void UserInfoMainUI::__AddCocAnimation(const UserCurrencyChangedData& d)
{
  if (!TweenCocRoot) return;
  const auto landed = [this](int, int) {
    SoundFX::Instance()->PlayFx(Sound::Sound_Resouce_GetCoin);
    PulseALittle(TweenCocRoot);
  };
  UIAnimationHelper::Instance()->MoveCurrency(d.animData.itemDefId, d.animData.itemCount,
                                              d.animData.startPos.xy(), PointOf(TweenCocRoot->object()),
                                              {this, landed}, true, &Sparkle);
}

void UserInfoMainUI::__AddDebrisAnimation(const UserItemChangedData& d)
{
  // If the button is hidden, the whole flight can be left out, as no number waits for its landing.
  if (!IsShown(m_TweenDebrisRoot)) return;
  const auto landed = [this](int, int) {
    SoundFX::Instance()->PlayFx(Sound::Sound_Resouce_GetCoin);
    PulseALittle(m_TweenDebrisRoot);
  };
  UIAnimationHelper::Instance()->MoveDebris(d.animData.itemDefId, d.animData.itemCount,
                                            d.animData.startPos.xy(), PointOf(m_TweenDebrisRoot->object()),
                                            {this, landed}, true, &Sparkle);
}

void UserInfoMainUI::__AddHandbookAnimation(int itemDefId, Vec3 startPos)
{
  if (!IsShown(m_TweenHandbookRoot)) return;
  const auto landed = [this](int, int) { PulseALittle(m_TweenHandbookRoot); };
  UIAnimationHelper::Instance()->MoveItem(itemDefId, 0, startPos.xy(), PointOf(m_TweenHandbookRoot->object()),
                                          {this, landed});
}

// A cost fades at the place where it was paid, and the number changes at once.
void UserInfoMainUI::__ConsumeCurrencyAnimation(const UserCurrencyChangedData& d)
{
  UIAnimationHelper::Instance()->Consume(d.animData.itemDefId, d.animData.itemCount, d.animData.startPos);
  // The difference is used because newCount already includes gains that are still flying. Say 100
  // is shown, 50 are flying and 30 are paid: the count goes from 150 to 120, the bar shows 70, and
  // the landing brings it to 120. Setting 120 now would end at 170.
  SetCurrencyWithDiff(d.type, d.newCount - d.oldCount);
}
