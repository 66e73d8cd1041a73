/*
 * Turns numbers and keys into display texts and picture names. LookUp finds a table row by its key
 * and reads one column, while TextBehind searches a chosen column line by line and reads the one
 * after it. Other names are built by rule from a stem and a number, or picked from fixed lists.
 * The tables are fetched through KGameRoot::s_pConfigSystem at each lookup, so that pointer has to
 * be set before the first one.
 */
#include "Classes/Common/LookUpTools.h"

#include <algorithm>
#include <array>

#include "Classes/Common/StringUtil.h"
#include "Classes/kernel/KGameRoot.h"

namespace ZR::Tools {

namespace {

// The text in a column of the row with the key.
template <class Key>
std::string LookUp(TableId id, const Key& key, int column, std::string_view otherwise) {
    // A missing table ends like a missing row, in the caller's substitute. The row is what is
    // tested, not its text, so a found row's cell is returned as it is, even when empty.
    const KTableFile* table = KGameRoot::s_pConfigSystem->GetTableFile(id);
    const TableRow row = table ? table->FindFirst(key) : TableRow();
    return row ? row.Text(column) : std::string(otherwise);
}

// Keys of texts stand in any column, each with its text in the next.
std::string TextBehind(TableId id, int keyColumn, std::string_view key) {
    const KTableFile* table = KGameRoot::s_pConfigSystem->GetTableFile(id);
    for (int line = 0; table && line < table->GetRecordsNum(); ++line) {
        const TableRow row = table->FindFieldByLine(line);
        if (row.Text(keyColumn) == key) return row.Text(keyColumn + 1);
    }
    return "";
}

std::string Numbered(std::string_view stem, int number, std::string_view end = "") {
    return std::string(stem) + StringUtil::valueOf(number) + std::string(end);
}

// The entry of a list that counts from 1.
template <class List>
std::string Pick(const List& list, int number, std::string_view otherwise) {
    // Number 1 is list[0]. Zero, negative numbers and those beyond the size take the substitute,
    // so no index leaves the list.
    return number >= 1 && number <= static_cast<int>(list.size()) ? list[number - 1]
                                                                  : std::string(otherwise);
}

// The statues' kinds, from 1 on, as the names of their pictures have them.
constexpr std::array kStatueStems{"dao", "qiang", "dun", "nu",    "gong",
                                  "ma",  "lang",  "hu",  "xiong", "xiang"};

// Statues look different every ten levels. Small and big figures differ in how their names begin.
std::string StonePicture(std::string_view size, int kind, int level) {
    // The empty substitute marks an unknown kind, which then gets the picture xiong1 whatever its
    // level.
    const std::string name = Pick(kStatueStems, kind, "");
    if (name.empty()) return std::string(size) + "xiong1.png";
    // The level is divided by ten and rounded up: 1 to 10 give 1, 11 to 20 give 2. Kind 1 at level
    // 11 with the size "sxx-" is thus "sxx-dao2.png".
    return Numbered(std::string(size) + name, level / 10 + (level % 10 != 0 ? 1 : 0), ".png");
}

std::string AvatarPicture(std::string_view size, int avatar) {
    constexpr std::array kAvatars{"boy1", "boy2", "boy3", "girl1", "girl2", "girl3"};
    // Avatar 5 with the size "T" gives "Tgirl2.png"; 0 or 7 falls back to boy1.
    return std::string(size) + Pick(kAvatars, avatar, kAvatars.front()) + ".png";
}

}  // namespace

std::string GetWuhunNameByDefID(int soul, std::string_view otherwise) {
    // The name is in column 2 and the description in column 4. GetWuhunNameByKey and
    // GetWuhunDesByKey reach the same columns from the keys in 1 and 3, so a change of the table's
    // layout concerns all four functions.
    return LookUp(TABLE_WUHUN_TEXT, soul, 2, otherwise);
}

std::string GetWuhunDesByDefID(int soul) {
    return LookUp(TABLE_WUHUN_TEXT, soul, 4, "WH1.png");
}

std::string GetWuhunImageNameByDefID(int soul) {
    return LookUp(TABLE_WUHUN_IMAGE_TEXT, soul, 1, "WH1.png");
}

std::string GetWuhunHeadImageNameByDefID(int soul) {
    return LookUp(TABLE_WUHUN_IMAGE_TEXT, soul, 2, "TWH1.png");
}

std::string GetSoulName(unsigned a, unsigned b, unsigned c) {
    // Only the last number isn't padded: 123, 45 and 6 give "WH123456.png", and a larger last
    // number makes the name longer.
    return "WH" + StringUtil::Padded(a, 3) + StringUtil::Padded(b, 2) + StringUtil::valueOf(c) +
           ".png";
}

std::string GetEquipmentNameByDefID(int weapon) {
    // Weapons share the souls' layout: the name is in column 2, behind the key that
    // GetEquipmentNameByKey searches in column 1.
    return LookUp(TABLE_EQUIPMENT_TEXT, weapon, 2, "丈八蛇矛");
}

std::string GetEquipmentImageNameByDefID(int weapon) {
    return LookUp(TABLE_EQUIPMENT_IMAGE_TEXT, weapon, 1, "WQ1.png");
}

std::string GetEquipmentCardImageNameByDefID(int weapon) {
    return LookUp(TABLE_EQUIPMENT_IMAGE_TEXT, weapon, 2, "KWQ1.png");
}

std::string GetEquipmentCardBgImageNameByDefID(int grade) {
    constexpr std::array kCards{"yinse.png", "lvse.png", "lanse.png", "zise.png", "jinse.png"};
    return Pick(kCards, grade, "");
}

std::string GetStoneNameByDefID(int statue) {
    return LookUp(TABLE_STONE_IMAGE_NAME_TEXT, statue, 2, "???");
}

std::string GetStoneImageNameByKey(int statue) {
    return LookUp(TABLE_STONE_IMAGE_NAME_TEXT, statue, 1, "WQ1.png");
}

std::string GetStoneImageName(int kind, int level) {
    return StonePicture("sxx-", kind, level);
}

std::string GetBigStoneImageName(int kind, int level) {
    return StonePicture("sxd-", kind, level);
}

std::string GetStonePieceNameByDefID(int piece, std::string_view otherwise) {
    // This table is searched by a text key, so the number is first made into one: piece 12 is
    // looked up as "stoneSuipian_name_12".
    return LookUp(TABLE_STONE_PIECES_NAME_TEXT, GetStonePiecesNameKeyByDefID(piece), 1, otherwise);
}

// Five pieces make a statue.
std::string GetStonePieceImgNameByDefID(int piece) {
    // Clamping keeps the index within the ten stems of five pieces each, so numbers below 1 show
    // the first piece and those above 50 the last. Piece 7 has index 6, hence stem 1 and picture
    // 2: "spqiang2.png".
    const int index = std::clamp(piece, 1, 5 * int(kStatueStems.size())) - 1;
    return Numbered(std::string("sp") + kStatueStems[index / 5], index % 5 + 1, ".png");
}

std::string GetGiftNameByDefID(int gift) {
    return LookUp(TABLE_GIFT_TEXT, gift, 1, "WH1.png");
}

std::string GetGiftDecByDefID(int gift) {
    return LookUp(TABLE_GIFT_TEXT, gift, 2, "???");
}

std::string GetGiftNameByKey(std::string_view key) {
    return LookUp(TABLE_GET_GIFT_TEXT, key, 1, "???");
}

std::string GetGiftImageNameByKey(std::string_view key) {
    return LookUp(TABLE_GET_GIFT_TEXT, key, 2, "WH1.png");
}

std::string GetCardPackName(int kind) {
    // Any kind but 2 and 3 counts as the silver pack, unknown ones included.
    return kind == 2 ? "黄金包" : kind == 3 ? "白金包" : "白银包";
}

std::string GetVipDecByKey(std::string_view key) {
    return LookUp(TABLE_VIP_DEC_TEXT, key, 1, "WH1.png");
}

std::string GetAchieveTypeNameByDefID(int type) {
    return LookUp(TABLE_ACHIEVE_TYPE_TEXT, type, 1, "???");
}

std::string GetAchieveContentByDefID(int achievement, int text) {
    // Texts 0 to 2 stand in columns 1 to 3. The check comes first, because text -1 would otherwise
    // read column 0 and 3 a column behind the texts.
    if (text < 0 || text > 2) return "???";
    return LookUp(TABLE_ACHIEVE_CONTENT_TEXT, achievement, text + 1, "???");
}

std::string GetStageNameByDefID(int stage) {
    return LookUp(TABLE_STAGE_NAME_TEXT, stage, 1, "地点名称");
}

std::string GetLocalTipByKey(int line, std::string_view otherwise) {
    const KTableFile* table = KGameRoot::s_pConfigSystem->GetTableFile(TABLE_TIP_TEXT);
    // Unlike in LookUp, the number is the row's place in the table and isn't compared with any
    // column, so moving rows changes which tip appears.
    const TableRow row = table ? table->FindFieldByLine(line) : TableRow();
    return row ? row.Text(1) : std::string(otherwise);
}

std::string GetErrorMessageTextByKey(int code) {
    return LookUp(TABLE_CODE_MESSAGE_TEXT, code, 1, "系统错误");
}

std::string GetWuhunNameKeyByDefID(int soul) {
    return Numbered("soul_name_", soul);
}

std::string GetWuhunDescKeyByDefID(int soul) {
    return Numbered("soul_description_", soul);
}

std::string GetEquipmentNameKeyByDefID(int weapon) {
    return Numbered("soulEquipmentName_", weapon);
}

std::string GetEquipmentDescKeyByDefID(int weapon) {
    return Numbered("soulEquipmentDescription_", weapon);
}

std::string GetStonePiecesNameKeyByDefID(int piece) {
    return Numbered("stoneSuipian_name_", piece);
}

std::string GetStoneDescKeyByDefID(int statue) {
    return Numbered("stoneFighter_Description_", statue);
}

std::string GetWuhunNameByKey(std::string_view key) {
    return TextBehind(TABLE_WUHUN_TEXT, 1, key);
}

std::string GetWuhunDesByKey(std::string_view key) {
    return TextBehind(TABLE_WUHUN_TEXT, 3, key);
}

std::string GetEquipmentNameByKey(std::string_view key) {
    return TextBehind(TABLE_EQUIPMENT_TEXT, 1, key);
}

std::string GetEquipmentDesByKey(std::string_view key) {
    return TextBehind(TABLE_EQUIPMENT_TEXT, 3, key);
}

std::string GetStoneDesByKey(std::string_view key) {
    // The key is searched in column 2 here, not in 1 or 3 as for souls and weapons, and its text
    // is read from column 3.
    return TextBehind(TABLE_STONE_SPRITE_TEXT, 2, key);
}

std::string GetGroupNameByKey(std::string_view key) {
    // Here the keys stand in the very first column, with the names in column 1.
    return TextBehind(TABLE_GROUP_NAME_TEXT, 0, key);
}

std::string GetSkillNameByDefID(int skill) {
    return LookUp(TABLE_SKILL_TEXT, skill, 1, "");
}

std::string GetSkillDesByDefID(int skill) {
    return LookUp(TABLE_SKILL_TEXT, skill, 2, "");
}

std::string GetHeadImageName(int avatar) {
    return AvatarPicture("T", avatar);
}

std::string GetRoleImageName(int avatar) {
    return AvatarPicture("R", avatar);
}

std::string GetTalkImageName(int avatar) {
    return AvatarPicture("talk", avatar);
}

}  // namespace ZR::Tools
