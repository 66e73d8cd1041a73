/*
 * Builds the shared game state with the server's address from the settings and the client's
 * version from Info.plist.
 */
#include "Classes/kernel/KGlobalObject.h"

#include "Classes/Common/Settings.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/BattleInfo.h"
#include "Classes/records/MessageInfo.h"
#include "Classes/records/OpponentInfo.h"
#include "Classes/records/PayInfo.h"
#include "Classes/records/PlayerServerInfo.h"
#include "Classes/records/ResDownLoadInfo.h"
#include "Classes/records/SoulCollection.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/records/SoulInnInfo.h"
#include "Classes/records/StageData.h"
#include "Classes/records/StoneSpriteInfo.h"
#include "Classes/records/WeaponInfo.h"
#include "engine/log.h"
#include "engine/plist.h"

namespace ZR {

namespace {

std::string ReadClientVersion() {
    const auto info = ink::Plist::load("Info.plist");
    const std::string version = info ? (*info)["CFBundleVersion"].text() : "";
    // The start goes on with an empty version, which KNetSystem then sends as versionId.
    if (version.empty()) ink::logError("start", "Info.plist gives no CFBundleVersion");
    return version;
}

}  // namespace

KGlobalObject::KGlobalObject()
    : m_ServerUrl(Settings::Get().serverUrl), m_ClientVersion(ReadClientVersion()) {
    m_pResDownLoadResponInfo.Make();
}

// Defined here, where the record headers are included, because the class's own header only
// declares many of the types that its members own.
KGlobalObject::~KGlobalObject() = default;

}  // namespace ZR
