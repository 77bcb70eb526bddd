#pragma once

#include <string>

// Finds the kind, the names and the pictures of a thing by its id, in the town that is shown.
struct ID {
  static int ItemMainType(int itemDefId) { return itemDefId / 1'000'000; }
  static int ItemSubType(int itemDefId) { return itemDefId / 10'000; }
  static int ItemOrder(int itemDefId) { return itemDefId % 10'000; }
  static bool CheckIsDecorate(int id);

  // Names of pictures and animations. For things without a definition it is the id.
  static std::string ResouceId(int itemDefId);
  static std::string IIcon(int itemDefId) { return IIcon(ResouceId(itemDefId)); }
  static std::string IIcon(const std::string& resouceId) { return "i" + resouceId; }
  static std::string AnimName(int itemDefId, int state = -1);
  static std::string NPCResourceId(int npcDefId);
  static std::string ToHeadIcon(int headIconId);

  // Texts. They are "" for an unknown thing.
  static std::string ItemName(int itemDefId);
  static std::string ItemDescription(int itemDefId);

  // For guilds. Without a row in the table it is the number itself.
  static std::string ToCOCLogoResource(int cocLogo);
  static std::string ToCOCCountryResource(int cocCountry);
  static std::string ToCOCJoinTypeString(int joinType);
  static std::string ToCOCJoinLevelLimitString(int cocJoinLevelLimit);
  static std::string ToCOCMemberRightString(int memberRight);
  static std::string ToCOCMemberOPString(int memberOP);

  // Replaces "\u4e2d" by its character. Broken codes are left out.
  static std::string ParseUnicodeZhString(const std::string& str);
};
