/*
 * Unless the quality is High, each side shrinks to 7/8, so 1920 x 1080 becomes 1680 x 945.
 */
#include "boot/GameSettings.h"

#include "boot/DetectRenderQuality.h"
#include "platform/drawing/Screen.h"

void GameSettings::RefreshResolution()
{
  Quality = DetectRenderQuality::check_Android();
  if (Quality != SGameRenderQuality::High)
    Screen::SetResolution(Screen::width * 7 / 8, Screen::height * 7 / 8);
}
