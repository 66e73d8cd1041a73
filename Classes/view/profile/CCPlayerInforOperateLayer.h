#pragma once

#include <string>
#include <vector>

#include "Classes/dispatch/Screen.h"
#include "Classes/widgets/MessageWindow.h"

namespace ZR {

// CCPlayerInforOperateLayer sells full stamina for gold. It dims the window, asks the server for
// today's price and offers the purchase. Opened by an event with an argument, as battles do when
// stamina is short, it first asks whether the player wants any.
class CCPlayerInforOperateLayer : public Screen {
  public:
    void OnOpened(const EVENT& event) override;
    void UpdateOperatePlayerInfo(const std::string& reply);
    void ShowTipWithCloseButton(const std::string& text) { ShowWindow(text, {}); }

  private:
    void Initialization() override;
    void RequestHpPrice();
    void RequestAddHp();
    void OnHpPrice(const std::string& reply);
    void OnAddHp(const std::string& reply);

    void ShowLackingHPTip();
    void ShowLackingGoldTip();
    std::string GetPayTip() const;
    bool MayBuy() const { return m_AddHpTimes < m_VipAddHpTimes; }
    void ShowTipWithCloseAndOKButton(const std::string& text,
                                     void (CCPlayerInforOperateLayer::*confirmed)());
    void ShowWindow(const std::string& text, std::vector<MessageWindow::Button> buttons);
    void OKCallback();
    void CloseCallback();

    ink::Weak<MessageWindow> m_pWindow;
    bool m_IsBuying = false;  // what the next reply answers: the purchase, or the price
    int m_GoldPrice = 0;
    int m_AddHpTimes = 0;     // bought today
    int m_VipAddHpTimes = 0;  // and allowed
};

}  // namespace ZR
