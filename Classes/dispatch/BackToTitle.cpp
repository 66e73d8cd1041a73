/*
 * Drops the constants, then posts the way to the login scene, and stops the guide only in guide
 * mode.
 */
#include "Classes/dispatch/BackToTitle.h"

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/ConstantInfo.h"

namespace ZR {

void BackToTitle() {
    KGlobalObject& game = Game();
    game.m_pConstantInfo.Clear();
    Post(EVENT_SHOW_LOGIN_SCENCE);
    if (game.m_GuideMode) Post(EVENT_GC_STOP_GUIDE);
}

}  // namespace ZR
