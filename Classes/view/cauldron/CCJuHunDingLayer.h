#pragma once

#include "Classes/dispatch/OneRequest.h"
#include "Classes/widgets/CountryMap.h"
#include "Classes/widgets/PromptHosts.h"
#include "engine/label.h"

namespace ZR {

class ServerReply;

// JuHunDingCountry is a region's card on the cauldron's map. It is named by its place in the
// server's list.
class JuHunDingCountry : public WorldTitleCountry {
  public:
    JuHunDingCountry(const WorldTitleInfo& info, int number);

    std::string GetCountryName() const;
    void updateBg(int type);

  private:
    int m_Number;
};

// CCJuHunDingLayer is the soul cauldron: a map on which the player picks the region to summon in.
// The prompts ask him; CCSoulPromptLayer draws the soul, and closes this screen when it is decided.
class CCJuHunDingLayer : public Screen, public CauldronHost {
  public:
    CCJuHunDingLayer();

    void RequestJuHunDingInfo(CauldronRequest request) override;
    void UpdateCountryID(const std::string& text);
    void ShowStamina();

    // Of the region last tapped.
    int GetCastleDefId() const { return m_Chosen.m_CastleDefId; }
    std::string GetCountryName1() const override { return m_CountryName; }
    int GetSoulCDTime() const override { return m_Chosen.m_SearchSoulCDTime; }

    // For the guide: a card, null when there is none; and selecting it, if the touch is on it.
    JuHunDingCountry* GC_GetJuHunDingCountry(int index) const;
    bool GC_TouchJuHunDingCountry(int index, const ink::Touch* touch);

    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;

  private:
    void Initialization() override;
    void TakeReply(CauldronRequest asked, const ink::Json& data);
    void TellFailure(CauldronRequest asked, const ServerReply& reply);
    void UpdateLayer();
    void OnMenuItemEnterCountry();

    OneRequest<CauldronRequest> m_Request{*this};
    CountryMap m_Countries;
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Label> m_pCanUserSoulPoint{Bind(), "m_pCanUserSoulPoint"};
    ink::Bound<ink::Label> m_pNeedHp{Bind(), "m_pNeedHp"};
    WorldTitleInfo m_Chosen{.m_CastleDefId = -1};
    std::string m_CountryName;
};

}  // namespace ZR
