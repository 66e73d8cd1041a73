#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Classes/dispatch/Screen.h"
#include "engine/label.h"

namespace ZR {

// GCPromptTalk plays a dialogue from the tables over a darkened scene: a portrait, a name and a
// line at a time, the next with every tap. After the last one it goes, and may post an event. The
// bosses of the campaign talk through it, opened by EVENT_SHOW_BATTLE_DIALOG_OP and _ED.
class GCPromptTalk : public Screen {
  public:
    enum TalkType { TALK_GUIDE = 1, TALK_STORY = 2 };
    // A story has both; a dialogue of the guide is all of a piece.
    enum Column { COLUMN_OPENING = 1, COLUMN_ENDING = 2 };

    static ink::Ref<GCPromptTalk> CreateWithType(TalkType type);  // to be put on a scene
    ~GCPromptTalk() override;

    // Shows the first line. Without one nothing is seen, and it goes as it would at the end.
    void PushDialogIDWithColom(std::string_view key, Column column);
    // The event to post when the dialogue goes, also with its scene.
    void GCPushGoEventID(EventId id, std::string first, std::string second);
    // Whether the end is wiped away like the face of a clock.
    bool getProFade() const { return m_ProFade; }
    void setProFade(bool fades) { m_ProFade = fades; }

    static ink::Ref<ink::Texture> getSpellTexture(const std::string& name);
    bool ccTouchBegan(ink::Touch* touch) override;

  protected:
    void Initialization() override;

  private:
    struct Tab_TalkDialog;

    void showNext();
    void switchingImage(const Tab_TalkDialog& line);
    void progressEffects();
    void Leave();

    TalkType m_TalkType = TALK_STORY;
    bool m_ProFade = false;
    std::optional<EventId> m_GoEventId;
    std::string m_GoEventArg1;
    std::string m_GoEventArg2;
    std::vector<std::string> m_DialogKeys;
    std::size_t m_CurrentKey = 0;  // the next line to show

    ink::Ref<ink::ColorLayer> m_pMaskLayer;
    ink::Ref<ink::Sprite> m_pTalkBox;
    ink::Ref<ink::Sprite> m_pPortrait;
    ink::Ref<ink::Label> m_pNameLabel;
    ink::Ref<ink::Label> m_pLineLabel;
};

}  // namespace ZR
