// The four buildings with a screen of their own. What they share is in BuildingLayer.

#include "Classes/Common/LabelTools.h"
#include "Classes/view/buildings/ProducingLayer.h"

namespace ZR {

namespace {

// --- The lumber mill ----------------------------------------------------------------------------

constexpr BuildingKind kLumberMill{
    .pack = PACK_BAIMUFANG,
    .commands = {{
        {LookUp("getBaiMuFangInfo")},
        {"upgradeForBaiMuFang"},
        {"upgradeForBaiMuFangGold", "花元宝强制升级百木坊"},
        {"clearCoolingForBaiMuFang", "清除百木坊升级冷却时间"},
        {"getWoodForBaiMuFang", nullptr, true},
        {"clearCoolingGetWoodForBaiMuFang", "清除百木坊收取冷却时间"},
    }},
    .levelLimit = &ConstantInfo::m_BaimufangLevelLimit,
    .pictures = "baimufang",
    .upgradeEvent = "百木坊升级事件触发",
    .countsEveryPress = false,
    .checksGold = true,
};

// CCBaimufangLayer is the screen of the mill, which yields wood.
class CCBaimufangLayer : public ProducingLayer {
  public:
    CCBaimufangLayer()
        : ProducingLayer(kLumberMill, {"zysq-mc.png", &BuildStatusInfo::m_GetWoodStatus}, Mill()) {}

  private:
    static Baimufang& Mill() { return Game().m_pBaimufang.Make(); }
    void ReadReply(BuildingRequest asked, const ink::Json& data) override {
        ReadBuildingReply(asked, data, Mill());
    }
    int Amount() const override { return Mill().m_GetWood; }
};

// --- The hardware shop --------------------------------------------------------------------------

constexpr BuildingKind kHardwareShop{
    .pack = PACK_WUJINPU,
    .commands = {{
        {LookUp("getWuJinPuInfo")},
        {"upgradeForWuJinPu"},
        {"upgradeForWuJinPuGold", "花元宝强制升级五金铺"},
        {"clearCoolingForWuJinPu", "清除五金铺升级冷却时间"},
        {"getMineralForWuJinPu", nullptr, true},
        {"clearCoolingGetMineralForWuJinPu", "清除五金铺收取冷却时间"},
    }},
    .levelLimit = &ConstantInfo::m_WujinpuLevelLimit,
    .pictures = "wujinpu",
    .upgradeEvent = "五金铺升级事件触发",
};

// CCWujinpuLayer is the screen of the shop, which yields mineral.
class CCWujinpuLayer : public ProducingLayer {
  public:
    CCWujinpuLayer()
        : ProducingLayer(kHardwareShop, {"zysq-ks.png", &BuildStatusInfo::m_GetMineralStatus},
                         Shop()) {}

  private:
    static Wujinpu& Shop() { return Game().m_pWujinpu.Make(); }
    void ReadReply(BuildingRequest asked, const ink::Json& data) override {
        ReadBuildingReply(asked, data, Shop());
    }
    int Amount() const override { return Shop().m_GetMineral; }
};

// --- The supply camp ----------------------------------------------------------------------------

constexpr BuildingKind kSupplyCamp{
    .pack = PACK_ZIZHONGYING,
    .commands = {{
        {LookUp("getZiZhongYingInfo")},
        {"upgradeForZiZhongYing"},
        {"upgradeForZiZhongYingGold", "花元宝强制升级辎重营"},
        {"clearCoolingForZiZhongYing", "清除升级辎重营冷却时间"},
        {"getMoneyForZiZhongYing", nullptr, true},
        {"forcedGetMoneyForZiZhongYing"},
    }},
    .levelLimit = &ConstantInfo::m_ZizhongyingLevelLimit,
    .pictures = "zizhongying",
    .upgradeEvent = "辎重营升级事件触发",
    .upgradeRest = "升级",
};

// CCZizhongyingLayer is the screen of the camp, which yields copper and changes gold into some.
class CCZizhongyingLayer : public ProducingLayer {
  public:
    CCZizhongyingLayer()
        : ProducingLayer(kSupplyCamp, {"zysq-tq.png", &BuildStatusInfo::m_GetMoneyStatus, false},
                         Camp()) {
        Bind().control("OnControlButtonGoldExchangeMoneyClicked",
                       {this, &CCZizhongyingLayer::OnControlButtonGoldExchangeMoneyClicked});
    }

  private:
    static Zizhongying& Camp() { return Game().m_pZizhongying.Make(); }
    void ReadReply(BuildingRequest asked, const ink::Json& data) override {
        ReadBuildingReply(asked, data, Camp());
    }
    int Amount() const override { return Camp().m_GetMoney; }

    void Initialization() override {
        ProducingLayer::Initialization();
        Tools::FitButton(*m_pGoldExchangeMoneyControlButton);
    }
    void UpdateBuildInfo() override {
        ProducingLayer::UpdateBuildInfo();
        m_pGainControlButton->setEnabled(Camp().m_Received != 1);
    }
    void OnControlButtonGoldExchangeMoneyClicked() {
        PlayClick();
        Post(EVENT_SHOW_MONEY_EXCHANGE_LAYER);
    }

    ink::Bound<ink::ControlButton> m_pGoldExchangeMoneyControlButton{
        Bind(), "m_pGoldExchangeMoneyControlButton"};
};

// --- The headquarters ---------------------------------------------------------------------------

constexpr BuildingKind kHeadquarters{
    .pack = PACK_ZHONGJUNZHANG,
    .commands = {{
        {LookUp("getZhongJunZhangInfo")},
        {"upgradeForZhongJunZhang", nullptr, true},
        {"upgradeForZhongJunZhangGold", "花元宝强制升级中军帐"},
        {"clearCooling", "清除中军帐升级冷却时间"},
    }},
    .levelLimit = &ConstantInfo::m_ZhongjunzhangLevelLimit,
    .pictures = "dabenying",
    .upgradeEvent = "中军帐升级事件触发",
    .readsFullRestAgain = true,
    .closeSound = PlayClick,
};

// CCZhongjunzhangLayer is the screen of the headquarters, which yield nothing and carry the wall.
class CCZhongjunzhangLayer : public BuildingLayer {
  public:
    CCZhongjunzhangLayer() : BuildingLayer(kHeadquarters, Headquarters()) {}

  private:
    static Zhongjunzhang& Headquarters() { return Game().m_pZhongjunzhang.Make(); }
    void Read(BuildingRequest asked, const ink::Json& data) override {
        ReadBuildingReply(asked, data, Headquarters());
    }
    std::string PriceOf(BuildingRequest request) const override {
        return request == BuildingRequest::EndUpgradeCD
                   ? std::to_string(Headquarters().m_CdEndTimeOfLevelUpNeedGold)
                   : BuildingLayer::PriceOf(request);
    }

    void UpdateBuildInfo() override {
        BuildingLayer::UpdateBuildInfo();
        m_pBloodLable->setText(std::to_string(Headquarters().m_WallEndurance));
        m_pAddBloodLable->setText(std::to_string(Headquarters().m_WallHpAdded));
    }

    ink::Bound<ink::Label> m_pAddBloodLable{Bind(), "m_pAddBloodLable"};
};

const bool registered =
    RegisterBuilding<CCBaimufangLayer>("CCBaimufangLayer", kLumberMill) &&
    RegisterBuilding<CCWujinpuLayer>("CCWujinpuLayer", kHardwareShop) &&
    RegisterBuilding<CCZizhongyingLayer>("CCZizhongyingLayer", kSupplyCamp) &&
    RegisterBuilding<CCZhongjunzhangLayer>("CCZhongjunzhangLayer", kHeadquarters);

}  // namespace

}  // namespace ZR
