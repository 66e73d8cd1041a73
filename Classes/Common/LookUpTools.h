#pragma once

#include <string>
#include <string_view>

// What the player sees of things that the server names by number or key: their names, descriptions
// and pictures, from the configuration tables or by rule. An unknown one gives a text of its own
// for each function.
namespace ZR::Tools {

// Souls (武魂)
std::string GetWuhunNameByDefID(int soul, std::string_view otherwise = "WH1.png");
std::string GetWuhunDesByDefID(int soul);
std::string GetWuhunImageNameByDefID(int soul);
std::string GetWuhunHeadImageNameByDefID(int soul);
// The picture "WH<a, 3 digits><b, 2 digits><c>.png".
std::string GetSoulName(unsigned a, unsigned b, unsigned c);

// Weapons
std::string GetEquipmentNameByDefID(int weapon);
std::string GetEquipmentImageNameByDefID(int weapon);
std::string GetEquipmentCardImageNameByDefID(int weapon);
std::string GetEquipmentCardBgImageNameByDefID(int grade);  // 1 to 5, else ""

// Stone statues and their pieces
std::string GetStoneNameByDefID(int statue);
std::string GetStoneImageNameByKey(int statue);
std::string GetStoneImageName(int kind, int level);     // as it stands on a ground
std::string GetBigStoneImageName(int kind, int level);  // as the formation screen describes it
std::string GetStonePieceNameByDefID(int piece, std::string_view otherwise = "");
std::string GetStonePieceImgNameByDefID(int piece);

// Gifts, VIP levels, achievements, stages
std::string GetGiftNameByDefID(int gift);
std::string GetGiftDecByDefID(int gift);
std::string GetGiftNameByKey(std::string_view key);
std::string GetGiftImageNameByKey(std::string_view key);
std::string GetCardPackName(int kind);
std::string GetVipDecByKey(std::string_view key);
std::string GetAchieveTypeNameByDefID(int type);
std::string GetAchieveContentByDefID(int achievement, int text);  // text 0, 1 or 2
std::string GetStageNameByDefID(int stage);

// The fixed tips by line, and the texts of the server's reply codes
std::string GetLocalTipByKey(int line, std::string_view otherwise = "");
std::string GetErrorMessageTextByKey(int code);

// Keys of text maps
std::string GetWuhunNameKeyByDefID(int soul);
std::string GetWuhunDescKeyByDefID(int soul);
std::string GetEquipmentNameKeyByDefID(int weapon);
std::string GetEquipmentDescKeyByDefID(int weapon);
std::string GetStonePiecesNameKeyByDefID(int piece);
std::string GetStoneDescKeyByDefID(int statue);

// The texts behind such keys, as replies send them; "" for an unknown one
std::string GetWuhunNameByKey(std::string_view key);
std::string GetWuhunDesByKey(std::string_view key);
std::string GetEquipmentNameByKey(std::string_view key);
std::string GetEquipmentDesByKey(std::string_view key);
std::string GetStoneDesByKey(std::string_view key);
std::string GetGroupNameByKey(std::string_view key);  // of a combination of souls

// The souls' skills; "" for an unknown one
std::string GetSkillNameByDefID(int skill);
std::string GetSkillDesByDefID(int skill);

// The player's avatars: 1 to 3 male, 4 to 6 female. Any other number shows the first.
std::string GetHeadImageName(int avatar);
std::string GetRoleImageName(int avatar);
std::string GetTalkImageName(int avatar);  // smaller, for the arena and the gauntlet

}  // namespace ZR::Tools
