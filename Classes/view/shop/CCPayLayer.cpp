#include "Classes/view/shop/CCPayLayer.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/Channel.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/Find.h"
#include "Classes/records/VipInfo.h"
#include "Classes/view/shop/ChosenProduct.h"
#include "Classes/widgets/RowText.h"

namespace ZR {

namespace {

constexpr const char* kRowPicture = "chongzhi_1.png";

const bool registered = RegisterScreen<CCPayLayer>({
    .name = "CCPayLayer",
    .touch = {.priority = TOUCH_DIALOG},
    .replies = {{PACK_PAY_INFO, &CCPayLayer::UpdatePayInfo}},
    .events = {{EVENT_UPDATE_BASE_MENU, &CCPayLayer::ShowOwnGold},
               {EVENT_PAY_SUCESS_INFO,
                [](CCPayLayer& screen) { screen.RequestPayInfo(CCPayLayer::PAY_REQUEST_PAGE); },
                1}},
    .replacesOlder = true,
});

std::vector<PayInfo>& Products() {
    return Game().m_PayInfos;
}

// One product's row: "30元=300", the bonus if there is one, and the button.
ink::Ref<ink::Node> MakePaySprite(const PayInfo& product, ink::Callback<ink::Node*> recharge) {
    const auto row = ink::Sprite::create(kRowPicture);
    row->setAnchor({0, 0});
    const auto put = [&](const ink::Ref<ink::Node>& node, float x) {
        Tools::AddAt(*row, node, {x, 0.5f});
    };
    const auto write = [&](const std::string& text, int size, ink::Color color, float x) {
        return AddRowText(*row, text, size, {x, 0.5f}, color, {0.5f, 0.5f});
    };
    write(std::to_string(product.m_OriginalPrice) + "元=" + std::to_string(product.m_Gold), 15,
          ink::kBlack, 0.15f);
    put(ink::Sprite::create("chongzhi_3.png"), 0.3f);
    if (product.m_Bonus != 0) {
        write("(另送", 14, ink::kRed, 0.4f);
        write(std::to_string(product.m_Bonus), 14, ink::kRed, 0.54f)->setAnchor({1, 0.5f});
        put(ink::Sprite::create("chongzhi_3.png"), 0.57f);
        write(")", 14, ink::kRed, 0.61f);
    }
    put(ink::Menu::create({ink::MenuItemImage::create("btn_11_normal.png", "btn_11_selected.png",
                                                      std::move(recharge))}),
        0.82f);
    write("充   值", 14, ink::kBlack, 0.82f);
    return row;
}

// A payment ends in a new page, and the local server tells there what it has brought. Otherwise the
// level would stay until the next city, and with it the limit of stamina; the gold too when the
// player has paid far from home.
void TakeOverStanding(const ink::Json& data) {
    PlayerData& player = GetPlayerData();
    const auto take = [&](const char* key, int& value) {
        if (!data.has(key) || data.integer(key) == value) return false;
        value = data.integer(key);
        return true;
    };
    const bool hasNewGold = take(kUserGold.key, player.m_Gold);
    const bool hasNewLimit = take("hpMax", player.m_HpMax);
    if (take("vipLevel", player.m_VipLevel) || hasNewGold || hasNewLimit)
        Post(EVENT_UPDATE_BASE_MENU);
}

void DoPay(int index) {
    PlayClick();
    Game().m_PayIndex = index;
    if (const PayInfo* product = GetChosenProduct())
        Post(EVENT_SHOW_PAY_DETAIL_INFO, MakePayText(*product));
}

}  // namespace

CCPayLayer::CCPayLayer() {
    Bind().menuItem("OnMenuItemCloseClicked", {this, &CCPayLayer::OnMenuItemCloseClicked});
    Bind().menuItem("OnMenuItemVipRightClicked", {this, &CCPayLayer::OnMenuItemVipRightClicked});
}

void CCPayLayer::Initialization() {
    ShowOwnGold();
    m_bFromVipLayer = GetVariable("ShowPayLayerFlag", 0) == kFromVipScreen;

    const ink::Size ground = m_pBgSprite->contentSize();
    const ink::Size row = Tools::GetPictureSize(kRowPicture);
    m_pTableView = ListView::Add(*m_pBgSprite, m_Touches,
                                 {.row = {row.width, 1.05f * row.height},
                                  .item = [this](int index) { return MakeRow(index); },
                                  .size = {ground.width, 0.72f * ground.height}});
    m_pTableView->setPosition(ground.at({0.025f, 0.03f}));
    RequestPayInfo(PAY_REQUEST_PAGE);
}

void CCPayLayer::ShowOwnGold() {
    Tools::WriteInPurse(*m_pOwnGoldLable, GetPlayerData().m_Gold);
}

void CCPayLayer::RequestPayInfo(RequestType type) {
    const bool isOrder = type == PAY_REQUEST_ORDER;
    ServerRequest request(PACK_PAY_INFO,
                          isOrder ? "payMentByThirdParty" : LookUp("getPayMentPage"));
    request.User().Add("thirdPartyId", kThirdPartyId);
    if (isOrder) {
        const PayInfo* product = GetChosenProduct();
        if (!product) return;
        request.Add("productId", product->m_ProductDefId);
    }
    m_Request.Send(type, request);
}

void CCPayLayer::UpdatePayInfo(const std::string& text) {
    const bool isPage = m_Request.Finish() == PAY_REQUEST_PAGE;
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    // A later page tells what a payment has brought.
    if (isPage && m_ShownProducts > 0 && !reply.IsReadable())
        return Post(EVENT_SHOW_TIP_MSG, kBadNetwork, ServerReply::LOST);
    if (!reply.Accept()) {
        if (isPage) Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
    } else if (isPage) {
        if (reply.Data()) ParsePayInfosJson(reply.Data());
        UpdateInfos();
    } else if (reply.Data()) {
        Game().m_PayOrderId = reply.Data().text("orderId");
    }
}

void CCPayLayer::ParsePayInfosJson(const ink::Json& data) {
    Products().clear();
    ReadRecords(data["productDefInfo"], Products(),
                {{"productDefId", &PayInfo::m_ProductDefId},
                 {"identifier", &PayInfo::m_Identifier},
                 {"gold", &PayInfo::m_Gold},
                 {"originalPrice", &PayInfo::m_OriginalPrice},
                 {"price", &PayInfo::m_Price},
                 {"bonus", &PayInfo::m_Bonus}});
    m_NeedRMB = data["vipInfo"].integer("needRMB");
    m_VipNextLevel = data["vipInfo"].integer("vipNextLevel");
    TakeOverStanding(data);
}

void CCPayLayer::UpdateInfos() {
    // After a payment the list stays where the player has scrolled it.
    if (m_ShownProducts == std::ssize(Products())) {
        m_pTableView->reloadData();
    } else {
        m_ShownProducts = int(Products().size());
        m_pTableView->Show(m_ShownProducts);
    }
    m_ProgressLine.Show(*m_pRechargeDesLabel1, m_NeedRMB, m_VipNextLevel);
    if (GetPlayerData().m_VipLevel == kHighestVipLevel) {
        m_pRechargeDesLabel1->setText("充值额度越高，越实惠！");
        m_ProgressLine.Clear();
    }
    Tools::RunLayerShowUpAction(m_pWindowSprite.get());
}

// The last product is the top row.
ink::Ref<ink::Node> CCPayLayer::MakeRow(int row) {
    const int index = m_ShownProducts - 1 - row;
    const PayInfo* product = ElementAt(Products(), index);
    return product ? MakePaySprite(*product, {this, [index] { DoPay(index); }}) : nullptr;
}

void CCPayLayer::OnMenuItemCloseClicked() {
    CloseAtOnce();
    if (m_bFromVipLayer) Post(EVENT_RESET_BASE_SCENCE);
}

void CCPayLayer::OnMenuItemVipRightClicked() {
    PlayClick();
    removeFromParent();
    Post(EVENT_SHOW_VIP_LAYER);
}

}  // namespace ZR
