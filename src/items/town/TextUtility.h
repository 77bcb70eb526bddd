#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "config/data/missions.h"
#include "net/records/profile.h"

// Short texts that many windows show. It also reads numbers from texts in tables and replies.
struct TextUtility {
  // What a mission's condition asks for: the count and, where there is room, the name of the thing.
  static std::string GetFormatConditionText(const std::string& inputString,
                                            const Vd_task_conditionConfig* conditionCfg);
  static std::string GetConditionText(const std::string& itemId, int num);
  static bool IsTextContainsParam(std::string_view inputString) { return GetStringParamNum(inputString) > 0; }
  static int GetStringParamNum(std::string_view inputString);
  // "" for fewer than three characters.
  static std::string ClipStringStartAndEnd(const std::string& inputString);
  static std::vector<int> StringList2IntList(const std::vector<std::string>& strList);
  static std::string GetNumberString(int value);  // 12000 is "12K", 120000 is "12W"
  static std::string GetCurrentNotEnoughText(int type);
  static std::string ToAlphabet(int value);  // 1 is A, 27 is AA
  // The two numbers of "decoration_slot", or -1 for another text.
  static int ToFlowerMakeDecoId(const std::string& queueId);
  static int ToFlowerMakeIndex(const std::string& queueId);
  // -1 when it is missing.
  static int GetProfileInfo(const Vo::MapOf<Vo::ModuleProfileInfo>& dic, const std::string& key);
  static void DebugColor(const std::string& str);
};
