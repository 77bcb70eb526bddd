/*
 * Fills one tab with its icon, its text and the row key it stands for, and shows its hint sprite
 * only while HintManager reports a hint for that key.
 */
#include "catalogue/VerticalToggle.h"

#include "catalogue/HintManager.h"
#include "config/TextOf.h"
#include "platform/base/Reflection.h"

REFLECT(VerticalToggle, Component, Tgl, Bg, NormalIcon, NormalHint, TabName)

Ref<Toggle> VerticalToggle::Set(int index, const Delegate<void()>& onChange, const std::string& icon,
                                const std::string& key)
{
  weight = key;
  object()->name = std::to_string(index);
  object()->SetActive(true);
  Tgl->onChange = onChange;
  // The assignment above drops earlier handlers, so setting a tab again doesn't add this one
  // twice.
  Tgl->onChange += {this, &VerticalToggle::UpdateHint};
  NormalIcon->spriteName = icon;
  Tgl->Start();
  TabName->SetText(TextOf(key));
  return Tgl;
}

void VerticalToggle::UpdateHint()
{
  NormalHint->SetEnabled(HintManager::Instance()->IsTabHint(weight));
}
