#pragma once

#include "Classes/records/HomeStatus.h"
#include "Classes/view/buildings/BuildingLayer.h"

namespace ZR {

// ProducingLayer is the screen of a building that also yields something: the player collects it,
// and then has to wait, or to pay. The guide presses its button in the player's place.
class ProducingLayer : public BuildingLayer {
  public:
    ink::ControlButton* getGainControlButton() const { return m_pGainControlButton.get(); }
    void GCOnTouchGainControlButton() { Request(BuildingRequest::Collect); }

  protected:
    struct Yield {
        const char* picture;            // rises when it is collected
        int BuildStatusInfo::*isReady;  // tells the town that there is some
        bool goldBringsTheNext = true;  // by ending the wait, or else it is handed out at once
    };
    ProducingLayer(const BuildingKind& kind, const Yield& yield, ProducingBuilding& building);

    void Initialization() override;
    std::string PriceOf(BuildingRequest request) const override;
    void UpdateBuildInfo() override;
    void Read(BuildingRequest asked, const ink::Json& data) final;
    virtual void ReadReply(BuildingRequest asked, const ink::Json& data) = 0;
    virtual int Amount() const = 0;  // of one collection

    ink::Bound<ink::ControlButton> m_pGainControlButton{Bind(), "m_pGainControlButton"};

  private:
    void OnControlButtonGainClicked();
    void OnControlButtonGainQuickClicked();
    void SetReady(bool isReady);
    void ShowGainRest();

    const Yield m_Yield;
    ProducingBuilding& m_Building;
    CooldownView m_GainRest;
    ink::Bound<ink::ControlButton> m_pGainQuickControlButton{Bind(), "m_pGainQuickControlButton"};
};

}  // namespace ZR
