#pragma once

#include <string>

#include "Classes/dispatch/Screen.h"
#include "Classes/kernel/DATA_PACK.h"
#include "Classes/view/rankings/AceRankSprite.h"
#include "Classes/widgets/ListView.h"
#include "engine/control_button.h"
#include "engine/json.h"
#include "engine/label.h"

namespace ZR {

// RankListLayer is a ranking inside the frame CCRankLayer: the best players in a list, the player's
// own place, and a button that scrolls there. It asks the server once. The four rankings differ in
// their Description alone, and stand in RankLists.cpp.
class RankListLayer : public Screen {
  public:
    struct Description {
        const char* name;
        PackId pack;
        int rankType;
        ScoreCaption caption;
        const char* ownerKey = "level";
        // Where a player can be without a score: what the button says then.
        const char* withoutScore = nullptr;
    };

    explicit RankListLayer(const Description& description);

    void UpdateUserInfo(const std::string& text);

  private:
    void Initialization() override;
    bool ParseRanking(const ink::Json& data) const;
    void UpdateLayer();
    void AddTable();
    void OnControlButtonMyPage();

    const Description m_Description;
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Label> m_pMyGrade{Bind(), "m_pMyGrade"};
    ink::Bound<ink::ControlButton> m_pMyPageButton{Bind(), "m_pMyPageButton"};
    ink::Ref<ListView> m_pTableView;  // null until the rows have come
    float m_RowStep = 0;
};

}  // namespace ZR
