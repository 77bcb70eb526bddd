#include "platform/input/Input.h"

#include <SDL.h>

#include <algorithm>
#include <cstring>

#include "platform/base/Clock.h"
#include "platform/base/Text.h"
#include "platform/device/Window.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Scene.h"

std::vector<Touch> Input::touches;
std::vector<Touch> Input::lifted;
double Input::lastTouch = 0;
bool Input::multiTouch = true;
Vec2 Input::mousePosition;
bool Input::hasMouseMoved = false;
float Input::wheel = 0;
std::string Input::typed;
std::string Input::composed;
int Input::composedCaret = 0;
bool Input::isClosing = false;

namespace {

constexpr int mouseFinger = -1;
constexpr float dragDistance = 12;  // units of windows that a finger must move before a drag begins
constexpr double longestTap = 0.3;  // seconds

// An event of a finger. If a finger is pressed, moved and lifted within a frame, this takes three frames. So
// a drag always begins at the right place, and gets its last part. A tap takes two frames, also if the finger
// trembles.
struct Move {
  int finger;
  std::optional<Vec2> position;
  double time = Clock::realTime;
  bool isForTown = Input::multiTouch;
};
std::vector<Move> moves;
bool isMouseHeld = false;
bool isHeldSinceBefore = false;  // the window has lost the focus since the button was pressed
bool isPressUntold = false;      // SDL won't tell the next press
std::vector<int> ignored;        // fingers that don't count until they are lifted
std::vector<std::string> keys, nextKeys;
bool isCommand = false;  // the pressed key was a letter with Ctrl or the Super key, which isn't text
std::string nextTyped;
std::string kept;  // from `Input::KeepComposed`, until the next key
float nextWheel = 0;
Vec2 average;

Vec2 FromWindow(float x, float y)
{
  return {x * static_cast<float>(Screen::width), (1 - y) * static_cast<float>(Screen::height)};
}

Vec2 FromWindowPoint(int x, int y, Uint32 window)
{
  int width = 1, height = 1;
  if (SDL_Window* found = SDL_GetWindowFromID(window)) SDL_GetWindowSize(found, &width, &height);
  return FromWindow(static_cast<float>(x) / static_cast<float>(width),
                    static_cast<float>(y) / static_cast<float>(height));
}

void Paste()
{
  char* const text = SDL_GetClipboardText();
  const std::string pasted = text ? text : "";
  SDL_free(text);
  // The lines become one, with a blank between them. Characters such as tabs would count as an `EditKey`.
  for (const char character : Text::Trim(pasted, "\r\n\t")) {
    const bool isControl = character >= 0 && character < ' ';
    if (!isControl || !nextTyped.ends_with(' ')) nextTyped += isControl ? ' ' : character;
  }
}

// Whether the key doesn't write its letter, as Ctrl or the Super key is held. Some remote desktops send Ctrl
// and Alt for AltGr, with which keys do write letters.
bool IsCommand(const SDL_Keysym& key)
{
  const bool isModifier = key.scancode >= SDL_SCANCODE_LCTRL && key.scancode <= SDL_SCANCODE_RGUI;
  return !isModifier && (key.mod & (KMOD_CTRL | KMOD_GUI)) && !(key.mod & KMOD_ALT);
}

// On keyboards with other letters, such as Russian ones, the key at the place of the V counts.
bool IsPasting(const SDL_Keysym& key)
{
  const bool isV = key.sym == SDLK_v || (key.scancode == SDL_SCANCODE_V && key.sym >= 0x80);
  return isV ? IsCommand(key) : key.sym == SDLK_INSERT && (key.mod & KMOD_SHIFT);
}

// The right Alt key doesn't count, as many people write letters with it just before Enter.
bool SwitchesFullScreen(const SDL_Keysym& key)
{
  return key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && (key.mod & KMOD_LALT));
}

// A held key repeats, which is for editing a text. Enter and Escape would also close what has just appeared.
bool CountsOnce(SDL_Keycode key)
{
  return key == SDLK_RETURN || key == SDLK_KP_ENTER || key == SDLK_ESCAPE || key == SDLK_F11;
}

// Called when the window loses the focus, as the button may be lifted over another window. This is no tap.
void LiftMouse()
{
  if (!std::exchange(isMouseHeld, false)) return;
  isHeldSinceBefore = true;
  for (Touch& touch : Input::touches) touch.isDrag = touch.isDrag || touch.id == mouseFinger;
  moves.push_back({mouseFinger, {}});
}

// If the button is lifted over another window, SDL tells neither this nor the next press. So look at the
// button.
void FindUntoldPress()
{
  const bool isPressed = SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK;
  if (isHeldSinceBefore && !isPressed && !SDL_GetKeyboardFocus()) {
    isHeldSinceBefore = false;
    isPressUntold = true;
  } else if (isPressUntold && isPressed && SDL_GetMouseFocus() && SDL_GetKeyboardFocus()) {
    isPressUntold = false;
    isMouseHeld = true;
    moves.push_back({mouseFinger, Input::mousePosition});
  }
}

float Way(const Touch& touch)
{
  return (touch.position - touch.start).length() / static_cast<float>(Screen::height) * Screen::uiHeight();
}

bool MayBeTap(const Touch& touch)
{
  return Clock::realTime - touch.beginTime <= longestTap && !touch.isDrag;
}

// Whether this finger moves farther than the finger of a tap, as far as the waiting moves tell.
bool WillDrag(int finger, Vec2 start)
{
  for (const Move& move : moves) {
    if (move.finger != finger) continue;
    if (!move.position) return false;
    if (Way({.position = *move.position, .start = start}) > dragDistance) return true;
  }
  return false;
}

// Where the lifting of this finger waits in `moves`, or the end of the list.
auto FindEnd(int finger)
{
  return std::ranges::find_if(moves,
                              [&](const Move& move) { return move.finger == finger && !move.position; });
}

// Two thumbs often tap or scroll in turns, and the second one comes before the first has left. Then it has to
// wait for that. In the town it waits only for a tap, because two fingers that move zoom.
bool HasToWait(const Move& begin)
{
  const auto& touches = Input::touches;
  if (Input::multiTouch && WillDrag(begin.finger, *begin.position)) return false;
  const auto end = FindEnd(begin.finger);
  const auto endsFirst = [&](const Touch& touch) { return FindEnd(touch.id) < end; };
  if (std::ranges::any_of(touches, endsFirst)) return true;
  if (!Input::multiTouch) {
    const bool isNew = Clock::realTime - begin.time <= longestTap;
    return std::ranges::any_of(touches, MayBeTap) || (isNew && end == moves.end());
  }
  constexpr double longestInTown = 0.17;  // a longer touch begins to lift a thing
  return std::ranges::any_of(touches, [](const Touch& touch) {
    return Clock::realTime - touch.beginTime <= longestInTown && !touch.isDrag &&
           !WillDrag(touch.id, touch.start);
  });
}

// Whether this is a finger that rests at the left or right edge, like the thumb of the hand that holds the
// tablet. It never lies quite still.
bool IsResting(const Touch& touch)
{
  constexpr float reach = 40, edge = 0.12f;  // `edge` is a part of the screen's width
  const float place = touch.start.x / static_cast<float>(Screen::width);
  return Clock::realTime - touch.beginTime > longestTap && Way(touch) < reach &&
         std::min(place, 1 - place) < edge;
}

// Whether a new finger counts. If only one finger can count, the touches of resting fingers end for it, and
// aren't taps.
bool MayBegin()
{
  auto& touches = Input::touches;
  if (Input::multiTouch) {
    for (Touch& touch : touches) touch.isResting = IsResting(touch);
    return true;
  }
  if (!std::ranges::all_of(touches, IsResting)) return false;
  for (Touch& touch : touches) {
    touch.isDrag = true;
    ignored.push_back(touch.id);
    Input::lifted.push_back(touch);
  }
  touches.clear();
  return true;
}

}  // namespace

void Input::Take(const SDL_Event& event)
{
  switch (event.type) {
    case SDL_QUIT:
      isClosing = true;
      break;
    case SDL_MOUSEMOTION:
      if (event.motion.which == SDL_TOUCH_MOUSEID) break;
      mousePosition = FromWindowPoint(event.motion.x, event.motion.y, event.motion.windowID);
      hasMouseMoved = true;
      if (isMouseHeld) moves.push_back({mouseFinger, mousePosition});
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
      mousePosition = FromWindowPoint(event.button.x, event.button.y, event.button.windowID);
      isPressUntold = false;
      if (std::exchange(isHeldSinceBefore, false) && event.type == SDL_MOUSEBUTTONUP) break;
      isMouseHeld = event.type == SDL_MOUSEBUTTONDOWN;
      moves.push_back({mouseFinger, mousePosition});
      if (!isMouseHeld) moves.push_back({mouseFinger, {}});
      break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
      const int finger = static_cast<int>(event.tfinger.fingerId & 0xffff);
      moves.push_back({finger, FromWindow(event.tfinger.x, event.tfinger.y)});
      if (event.type == SDL_FINGERUP) moves.push_back({finger, {}});
      break;
    }
    case SDL_MOUSEWHEEL:
      nextWheel += event.wheel.preciseY;
      break;
    case SDL_TEXTINPUT:
      if (isCommand) break;
      // Some input methods also type what was composed when the player left its field.
      if (kept.starts_with(event.text.text)) {
        kept.erase(0, std::strlen(event.text.text));
      } else {
        nextTyped += event.text.text;
      }
      break;
    case SDL_TEXTEDITING:
      Compose(event.edit.text, event.edit.start);
      break;
    case SDL_TEXTEDITING_EXT:  // a longer text
      Compose(event.editExt.text, event.editExt.start);
      SDL_free(event.editExt.text);
      break;
    case SDL_KEYUP:
      isCommand = false;
      break;
    case SDL_KEYDOWN:
      isCommand = IsCommand(event.key.keysym);
      if (event.key.repeat && CountsOnce(event.key.keysym.sym)) break;
      if (SwitchesFullScreen(event.key.keysym)) {
        Window::SwitchFullScreen();
        break;
      }
      if (IsPasting(event.key.keysym)) Paste();
      PressKey(SDL_GetKeyName(event.key.keysym.sym));
      break;
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
        Screen::FollowWindow();
      }
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Scene::Focus(true);
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
        LiftMouse();
        Scene::Focus(false);
      }
      break;
    default:
      break;
  }
}

namespace {

// False when this must wait for the next frame, as something else must come first.
bool Apply(const Move& move)
{
  auto& touches = Input::touches;
  const auto touch =
      std::find_if(touches.begin(), touches.end(), [&](const Touch& held) { return held.id == move.finger; });
  if (touch == touches.end()) {
    // The tap of the finger that has just left must count before the next touch begins.
    if (!Input::lifted.empty()) return false;
    if (!move.position) {
      std::erase(ignored, move.finger);
    } else if (std::ranges::count(ignored, move.finger) == 0) {
      if (Input::multiTouch && HasToWait(move)) return false;
      // While this finger waited, another one may have opened a window. The player hadn't seen that yet.
      const bool isTooLate = move.isForTown && !Input::multiTouch;
      if (!isTooLate && MayBegin()) {
        touches.push_back(
            {move.finger, *move.position, *move.position, {}, nullptr, true, false, Clock::realTime});
      } else if (!isTooLate && HasToWait(move)) {
        return false;
      } else {
        ignored.push_back(move.finger);
      }
    }
    return true;
  }
  if (move.position) {
    if (touch->hasBegun && *move.position != touch->position) return false;
    touch->delta += *move.position - touch->position;
    touch->position = *move.position;
    touch->isDrag = touch->isDrag || Way(*touch) > dragDistance;
    touch->isResting = touch->isResting && IsResting(*touch);
    return true;
  }
  if (touch->hasBegun || (touch->isDrag && touch->delta != Vec2())) return false;
  Input::lifted.push_back(*touch);
  touches.erase(touch);
  return true;
}

// A finger that begins or ends a touch counts alone. Otherwise fingers that only rest don't count; if all of
// them do, the last one is meant.
Vec2 FindAverage()
{
  const auto& touches = Input::touches;
  if (!touches.empty() && touches.back().hasBegun) return touches.back().position;
  if (!Input::lifted.empty()) return Input::lifted.front().position;
  if (touches.empty()) return average;
  Vec2 sum;
  float count = 0;
  for (const Touch& touch : touches) {
    if (IsResting(touch)) continue;
    sum += touch.position;
    count++;
  }
  return count > 0 ? sum / count : touches.back().position;
}

}  // namespace

void Input::TellCaret(Rect place)
{
  SDL_Window* const window = SDL_GetKeyboardFocus();
  if (!window) return;
  int width = 0, height = 0;
  SDL_GetWindowSize(window, &width, &height);
  const float right = static_cast<float>(width) / static_cast<float>(Screen::width),
              up = static_cast<float>(height) / static_cast<float>(Screen::height);
  const SDL_Rect caret{static_cast<int>(place.x * right), height - static_cast<int>(place.top() * up),
                       static_cast<int>(place.width * right), static_cast<int>(place.height * up)};
  static SDL_Rect told;
  if (SDL_RectEquals(&caret, &told)) return;
  told = caret;
  SDL_SetTextInputRect(&caret);
}

void Input::Update()
{
  hasMouseMoved = false;
  SDL_Event event;
  if (!Screen::isHeadless() && SDL_WasInit(SDL_INIT_VIDEO)) {
    while (SDL_PollEvent(&event)) Take(event);
    if (isHeldSinceBefore || isPressUntold) FindUntoldPress();
  }
  typed = std::exchange(nextTyped, "");
  keys.swap(nextKeys);
  nextKeys.clear();
  wheel = std::exchange(nextWheel, 0);
  lifted.clear();
  for (Touch& touch : touches) {
    touch.delta = {};
    touch.hasBegun = false;
  }
  // If a move must wait, later moves of the same finger wait too.
  for (auto move = moves.begin(); move != moves.end();) {
    const bool hasToWait =
        std::any_of(moves.begin(), move, [&](const Move& other) { return other.finger == move->finger; });
    move = hasToWait || !Apply(*move) ? move + 1 : moves.erase(move);
  }
  if (IsTouched() || !lifted.empty()) lastTouch = Clock::realTime;
  average = FindAverage();
}

Vec2 Input::AveragePosition()
{
  return average;
}

bool Input::IsTouched()
{
  return std::ranges::count(touches, false, &Touch::isResting) > 0;
}

float Input::DpiFactor()
{
  return Screen::dpi > 0 ? Screen::dpi / 160 : 0.6f;
}

bool Input::Released()
{
  return !lifted.empty();
}

bool Input::KeyDown(std::string_view key)
{
  return std::find(keys.begin(), keys.end(), key) != keys.end();
}

void Input::Put(int finger, std::optional<Vec2> position)
{
  moves.push_back({finger, position});
}

void Input::Type(std::string text)
{
  nextTyped += text;
}

void Input::Compose(std::string text, int caret)
{
  if (!text.empty()) kept.clear();
  composed = std::move(text);
  composedCaret = std::clamp(caret, 0, static_cast<int>(Text::Length(composed)));
}

std::string Input::KeepComposed()
{
  kept = composed;
  Compose("", 0);
  return kept;
}

void Input::PressKey(std::string key)
{
  kept.clear();
  constexpr std::pair<std::string_view, EditKey> editKeys[] = {
      {"Left", Left},           {"Right", Right},   {"Home", Home},    {"End", End},
      {"Backspace", Backspace}, {"Delete", Delete}, {"Return", Enter}, {"Keypad Enter", Enter}};
  for (const auto& [name, editKey] : editKeys) {
    if (key == name) nextTyped += editKey;
  }
  nextKeys.push_back(std::move(key));
}

void Input::TurnWheel(float notches)
{
  nextWheel += notches;
}

void Input::Clear()
{
  moves.clear();
  touches.clear();
  lifted.clear();
  ignored.clear();
  keys.clear();
  nextKeys.clear();
  typed.clear();
  nextTyped.clear();
  Compose("", 0);
  wheel = nextWheel = 0;
  lastTouch = 0;
  multiTouch = true;
}
