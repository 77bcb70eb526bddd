#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "config/data/missions.h"
#include "net/records/profile.h"

// Short texts that many windows show, and the numbers in texts that tables and replies write.
struct TextUtility {
  // What a condition of a mission asks for: the count, and the name of the thing where there is room for it.
  static std::string GetFormatConditionText(const std::string& inputString,
                                            const Vd_task_conditionConfig* conditionCfg);
  static std::string GetConditionText(const std::string& itemId, int num);
  static bool IsTextContainsParam(std::string_view inputString) { return GetStringParamNum(inputString) > 0; }
  static int GetStringParamNum(std::string_view inputString);
  static std::string ClipStringStartAndEnd(const std::string& inputString);  // "" for less than three
  static std::vector<int> StringList2IntList(const std::vector<std::string>& strList);
  static std::string GetNumberString(int value);  // 12000 is "12K", 120000 is "12W"
  static std::string GetCurrentNotEnoughText(int type);
  static std::string ToAlphabet(int value);  // 1 is A, 27 is AA
  // The two numbers of "decoration_slot"; -1 for another text.
  static int ToFlowerMakeDecoId(const std::string& queueId);
  static int ToFlowerMakeIndex(const std::string& queueId);
  static int GetProfileInfo(const Vo::MapOf<Vo::ModuleProfileInfo>& dic, const std::string& key);  // or -1
  static void DebugColor(const std::string& str);
};
