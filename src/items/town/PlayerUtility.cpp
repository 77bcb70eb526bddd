/*
 * Turns a player's icon number into the name of a picture, with a fallback when the number has
 * none.
 */
#include "items/town/PlayerUtility.h"

#include "items/goods/ID.h"

std::string PlayerUtility::ToPlayerIconStr(int tindex)
{
  const std::string icon = ID::ToHeadIcon(tindex);
  return icon.empty() ? "player_icon_0" : icon;
}
