#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/dispatch/OneRequest.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/records/Find.h"
#include "Classes/widgets/ListView.h"
#include "Classes/widgets/MessageWindow.h"
#include "Classes/widgets/RowText.h"

namespace ZR {

namespace {

// CCMoneyExchangeLayer trades gold for copper: the player taps one of the server's few offers and
// confirms it. The supply camp opens it.
class CCMoneyExchangeLayer : public Screen {
  public:
    struct MoneyExchangeInfo {
        std::string m_Money;
        std::string m_GoldPrice;
    };

    CCMoneyExchangeLayer();

    void UpdateExchangeInfo(const std::string& text);

  private:
    enum class Request { List, Trade };

    void Initialization() override;
    void ShowOffers(const ink::Json& list);
    void OnOfferTapped(int row);
    void RequestTrade(int row);
    void BookTrade();
    void removeConfirmView();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pSubTable{Bind(), "m_pSubTable"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Menu> m_pMenuCloseIcon{Bind(), "m_pMenuCloseIcon"};
    ink::Ref<ListView> m_pTableView;
    ink::Weak<MessageWindow> m_pConfirmView;

    OneRequest<Request> m_Request{*this};
    std::vector<MoneyExchangeInfo> m_Offers;
    // Of the trade that was last asked for.
    int m_Money = -1;
    int m_Gold = -1;
};

constexpr const char* kRowPicture = "bg-ybdh1.png";

const bool registered = RegisterScreen<CCMoneyExchangeLayer>({
    .name = "CCMoneyExchangeLayer",
    .touch = {.priority = TOUCH_OVER_SCREEN},
    .replies = {{PACK_MONEY_EXCHANGE_INFO, &CCMoneyExchangeLayer::UpdateExchangeInfo}},
    .replacesOlder = true,
});

ink::Ref<ink::Node> MakeMoneyExchangeSprite(const CCMoneyExchangeLayer::MoneyExchangeInfo& offer) {
    const auto row = ink::Sprite::create(kRowPicture);
    row->setAnchor({0, 0});
    AddRowText(*row, offer.m_GoldPrice, 22, {0.28f, 0.5f}, ink::kBlack, {0.5f, 0.5f});
    AddRowText(*row, offer.m_Money, 22, {0.63f, 0.5f}, ink::kBlack, {0.5f, 0.5f});
    return row;
}

CCMoneyExchangeLayer::CCMoneyExchangeLayer() {
    BindClose("OnMenuItemCloseClicked", m_pBgSprite);
    Bind().menuItem("OnMenuItemCloseIconClicked",
                    {this, WithClick([this] { removeFromParent(); })});
}

void CCMoneyExchangeLayer::Initialization() {
    ink::TextureCache::instance().removeUnused();
    ink::SpriteFrames::instance().removeUnused();
    const ink::Size row = Tools::GetPictureSize(kRowPicture);
    m_pTableView = ListView::Add(
        *m_pBgSprite, m_Touches,
        {.row = {row.width, 1.05f * row.height},
         .item = [this](int index) { return MakeMoneyExchangeSprite(m_Offers[index]); },
         .tapped = {this, &CCMoneyExchangeLayer::OnOfferTapped},
         .size = {row.width, m_pSubTable->contentSize().height},
         .moves = TouchForwarder::Moves::None});
    m_pTableView->setPosition(m_pBgSprite->contentSize().at({0.038f, 0.1f}));
    m_Request.Send(Request::List,
                   ServerRequest(PACK_MONEY_EXCHANGE_INFO, LookUp("moneyExchangeInit"))
                       .User()
                       .WithGuideStep());
}

void CCMoneyExchangeLayer::UpdateExchangeInfo(const std::string& text) {
    const bool isTrade = m_Request.Finish() == Request::Trade;
    const ServerReply reply(text);
    if (reply.Code() == ServerReply::SHORT_OF_GOLD) {
        removeConfirmView();
        Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
    }
    if (reply.Accept({.offersGold = true})) {
        isTrade ? BookTrade() : ShowOffers(reply.Data());
    } else if (!reply.IsReadable() || reply.HasCode()) {
        return;
    }
    if (isTrade) RecordPurchase(std::to_string(m_Money) + "铜钱", m_Gold);
}

void CCMoneyExchangeLayer::ShowOffers(const ink::Json& list) {
    std::vector<MoneyExchangeInfo> offers;
    for (const ink::Json& offer : list) {
        if (!offer.isObject()) return ink::log("Invalid JSON Node");
        offers.push_back({offer.text("money"), offer.text("goldPrice")});
    }
    m_Offers = std::move(offers);
    m_pTableView->Show(int(m_Offers.size()));
}

void CCMoneyExchangeLayer::OnOfferTapped(int row) {
    PlayClick();
    const MoneyExchangeInfo& offer = m_Offers[row];
    const MessageWindow::Button confirm{.caption = kCaptionOK,
                                        .pressed = {this, [this, row] { RequestTrade(row); }},
                                        .staysOpen = true};
    m_pConfirmView = MessageWindow::Show(
        *this, {.text = "确认使用" + offer.m_GoldPrice + "元宝兑换" + offer.m_Money + "铜钱么？",
                .buttons = {confirm, {kCaptionCancel}}});
}

// The server knows its offers by their places in the list.
void CCMoneyExchangeLayer::RequestTrade(int row) {
    const MoneyExchangeInfo* offer = ElementAt(m_Offers, row);
    ServerRequest request(PACK_MONEY_EXCHANGE_INFO, "runMoneyExchange");
    request.User().Add("moneyExchangeDefId", row + 1).WithGuideStep();
    if (!offer || !m_Request.Send(Request::Trade, request)) return;
    m_Money = StringUtil::IntValue(offer->m_Money);
    m_Gold = StringUtil::IntValue(offer->m_GoldPrice);
}

void CCMoneyExchangeLayer::BookTrade() {
    removeConfirmView();
    Earn(&PlayerData::m_Money, m_Money);
    GetPlayerData().m_Gold -= m_Gold;
    Post(EVENT_UPDATE_BASE_INFO);
}

void CCMoneyExchangeLayer::removeConfirmView() {
    if (m_pConfirmView) m_pConfirmView->Close();
}

}  // namespace

}  // namespace ZR
