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

    ink::Ref<ink::Sprite> m_pWholeBgSprite;
    ink::Ref<ink::Sprite> m_pBgSprite;  // holds the table
    ink::Ref<ink::Sprite> m_pMoveSprite;
    ink::Ref<ink::Sprite> m_pTitleSprite;
    ink::Ref<ink::Label> m_pPKTipLable;
    // Each tab has a face for when it is selected, and one to select it.
    ink::Ref<ink::ControlButton> m_pControlButtonCommonSelect;
    ink::Ref<ink::ControlButton> m_pControlButtonSpicialSelect;
    ink::Ref<ink::ControlButton> m_pControlButtonCommonDisable;
    ink::Ref<ink::ControlButton> m_pControlButtonSpicialDisable;
    ink::Ref<ink::Menu> m_pCloseMenu;

    int m_CastleDefId = -1;
    TableOption m_TableOption = TABLE_COMMON;
    TableOption m_RequestType = TABLE_COMMON;  // whose data the next reply brings
    ink::Ref<ListView> m_pTableView;
    TouchForwarder m_TableTouches;
};

}  // namespace ZR
