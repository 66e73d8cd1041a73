#pragma once

#include "Classes/dispatch/Screen.h"
#include "engine/label.h"
#include "engine/particles.h"

namespace ZR {

// CCLoadingLayer covers the scene and takes every touch while a screen waits for its data: a bar
// with a rolling mark at its end, and up to two lines of a tip. Events drive it.
//
// Who shows it also fills it: ServerRequest::Loading raises it with the request, and the screen
// posts EVENT_UPDATE_LOADING_LAYER with kLoaded once the reply is read. A reply that failed takes
// it away by itself, see ServerReply.
class CCLoadingLayer : public Screen {
  public:
    ~CCLoadingLayer() override;

    // The one on the current scene, or null: an earlier scene's goes with it.
    static CCLoadingLayer* Shown();
    bool IsInHand() const override { return true; }

    void SetMaxProgress(float max) { m_MaxProgress = max; }
    // A full bar goes 0.1 s later, unless it is told to stay.
    void UpdateLoading(double value, bool removeWhenFull = true);
    void RemoveLoading() { removeFromParent(); }
    void UpdataTip(const std::string& text);  // "#" or a blank ends the first line

  protected:
    void Initialization() override;

  private:
    ink::Bound<ink::Sprite> m_pLoadingBg{Bind(), "m_pLoadingBg"};
    ink::Bound<ink::Sprite> m_pLoadingBar{Bind(), "m_pLoadingBar"};
    ink::Bound<ink::Sprite> m_pLoadingMark{Bind(), "m_pLoadingMark"};
    ink::Bound<ink::ParticleSystem> m_pLoadingParticle{Bind(), "m_pLoadingParticle"};
    ink::Bound<ink::Label> m_pTipLabel1{Bind(), "m_pTipLabel1"};
    ink::Bound<ink::Label> m_pTipLabel2{Bind(), "m_pTipLabel2"};
    ink::Point m_MarkStartPos;
    ink::Rect m_BarRect;
    float m_MaxProgress = 100;
};

}  // namespace ZR
