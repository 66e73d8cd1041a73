#pragma once

#include <string>

#include "Classes/dispatch/OneRequest.h"
#include "Classes/view/shop/VipProgressLine.h"
#include "Classes/widgets/ListView.h"
#include "engine/json.h"
#include "engine/menu.h"

namespace ZR {

// CCPayLayer is the top-up screen, where gold is bought for real money. It lists the products and
// hands the chosen one to the publisher's platform; the payment itself is none of its business.
// The VIP screen leads here, and so does the tip that gold is short.
class CCPayLayer : public Screen {
  public:
    enum RequestType {
        PAY_REQUEST_PAGE,
        PAY_REQUEST_ORDER,  // an id for the chosen product; the platform makes its own
    };
    // The argument of its event when the VIP screen leads here.
    static constexpr int kFromVipScreen = 1;

    CCPayLayer();

    void RequestPayInfo(RequestType type);
    void UpdatePayInfo(const std::string& text);
    void ShowOwnGold();

  private:
    void Initialization() override;
    void ParsePayInfosJson(const ink::Json& data);
    void UpdateInfos();
    ink::Ref<ink::Node> MakeRow(int row);
    void OnMenuItemCloseClicked();
    void OnMenuItemVipRightClicked();

    ink::Bound<ink::Sprite> m_pWindowSprite{Bind(), "m_pWindowSprite"};
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Menu> m_pMenuVipRight{Bind(), "m_pMenuVipRight"};
    ink::Bound<ink::Label> m_pLabelVipRight{Bind(), "m_pLabelVipRight"};
    ink::Bound<ink::Label> m_pOwnGoldLable{Bind(), "m_pOwnGoldLable"};
    ink::Bound<ink::Label> m_pRechargeDesLabel1{Bind(), "m_pRechargeDesLabel1"};
    VipProgressLine m_ProgressLine;
    ink::Ref<ListView> m_pTableView;

    OneRequest<RequestType> m_Request{*this};
    int m_ShownProducts = 0;
    int m_NeedRMB = -1;
    int m_VipNextLevel = -1;
    bool m_bFromVipLayer = false;
};

}  // namespace ZR
