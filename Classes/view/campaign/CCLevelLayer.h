#pragma once

#include <string>

#include "Classes/dispatch/Screen.h"
#include "Classes/widgets/ListView.h"
#include "engine/control_button.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

// CCLevelLayer is the stage map of the region that the variable "castledefid" names. Its common tab
// lists the region's places, each with three stages and a boss; its special tab lists the bosses
// again as elite stages. While the guide runs, only the list answers.
class CCLevelLayer : public Screen {
  public:
    // As the server numbers them.
    enum TableOption { TABLE_COMMON = 1, TABLE_SPECIAL = 2 };

    CCLevelLayer();

    void UpdateBarrier(const std::string& reply);
    ListView* GetTableView() const { return m_pTableView.get(); }  // null before the reply

    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;
    void ccTouchCancelled(ink::Touch* touch) override;

  protected:
    void Initialization() override;

  private:
    void RequestBarrier(TableOption tab);
    void OnTabClicked(TableOption tab);
    void ChangeTableOption(TableOption tab);
    void ChangeTableView();
    int RowCount() const;
    int OpenRow() const;

    ink::Bound<ink::Sprite> m_pWholeBgSprite{Bind(), "m_pWholeBgSprite"};
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};  // holds the table
    ink::Bound<ink::Sprite> m_pMoveSprite{Bind(), "m_pMoveSprite"};
    ink::Bound<ink::Sprite> m_pTitleSprite{Bind(), "m_pTitleSprite"};
    ink::Bound<ink::Label> m_pPKTipLable{Bind(), "m_pPKTipLable"};
    // Each tab has a face for when it is selected, and one to select it.
    ink::Bound<ink::ControlButton> m_pControlButtonCommonSelect{Bind(),
                                                                "m_pControlButtonCommonSelect"};
    ink::Bound<ink::ControlButton> m_pControlButtonSpicialSelect{Bind(),
                                                                 "m_pControlButtonSpicialSelect"};
    ink::Bound<ink::ControlButton> m_pControlButtonCommonDisable{Bind(),
                                                                 "m_pControlButtonCommonDisable"};
    ink::Bound<ink::ControlButton> m_pControlButtonSpicialDisable{Bind(),
                                                                  "m_pControlButtonSpicialDisable"};
    ink::Bound<ink::Menu> m_pCloseMenu{Bind(), "m_pCloseMenu"};

    int m_CastleDefId = -1;
    TableOption m_TableOption = TABLE_COMMON;
    TableOption m_RequestType = TABLE_COMMON;  // whose data the next reply brings
    ink::Ref<ListView> m_pTableView;
    TouchForwarder m_TableTouches;
};

}  // namespace ZR
