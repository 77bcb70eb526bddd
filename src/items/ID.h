#pragma once

#include <string>

// What the number of a thing tells: its kind, its names and its pictures, in the town now shown.
struct ID {
  static int ItemMainType(int itemDefId) { return itemDefId / 1'000'000; }
  static int ItemSubType(int itemDefId) { return itemDefId / 10'000; }
  static int ItemOrder(int itemDefId) { return itemDefId % 10'000; }
  static bool CheckIsDecorate(int id);

  // Names of pictures and animations; things without a definition go by their number.
  static std::string ResouceId(int itemDefId);
  static std::string IIcon(int itemDefId) { return IIcon(ResouceId(itemDefId)); }
  static std::string IIcon(const std::string& resouceId) { return "i" + resouceId; }
  static std::string AnimName(int itemDefId, int state = -1);
  static std::string NPCResourceId(int npcDefId);
  static std::string ToHeadIcon(int headIconId);

  // Texts; "" for an unknown thing.
  static std::string ItemName(int itemDefId);
  static std::string ItemDescription(int itemDefId);

  // Of guilds; a picture that no table names goes by its number.
  static std::string ToCOCLogoResource(int cocLogo);
  static std::string ToCOCCountryResource(int cocCountry);
  static std::string ToCOCJoinTypeString(int joinType);
  static std::string ToCOCJoinLevelLimitString(int cocJoinLevelLimit);
  static std::string ToCOCMemberRightString(int memberRight);
  static std::string ToCOCMemberOPString(int memberOP);

  // Turns "\u4e2d" into its character; broken ones are dropped.
  static std::string ParseUnicodeZhString(const std::string& str);
};
