#include "Classes/services/CCResDownload.h"

#include "Classes/Common/ResourceNames.h"
#include "Classes/Common/SpriteTools.h"
#include "engine/files.h"
#include "engine/log.h"

namespace ZR {

namespace {

constexpr std::size_t kLargestFile = 64 << 20;

bool Save(const HttpWorker::Response& response, const std::string& fileName) {
    ink::log("response code: %d", response.status);
    if (response.Succeeded())
        return ink::writeFileSafely(ink::Files::instance().writablePath() + fileName,
                                    response.body);
    ink::log("response failed");
    ink::log("error buffer: %s", response.error.c_str());
    return false;
}

}  // namespace

std::string CCImageNotificationCenter::AddObserver(const std::string& imageName, ink::Node* node,
                                                   int tag) {
    const std::string notification = std::to_string(m_ObserverCount++);
    m_Waiting.emplace(notification, Imgstruct{imageName, node, tag});
    return notification;
}

void CCImageNotificationCenter::PostNotification(const std::string& notification) {
    if (const auto waiting = m_Waiting.extract(notification)) ImageLoaded(waiting.mapped());
}

void CCImageNotificationCenter::ImageLoaded(const Imgstruct& image) {
    ink::Node* node = image.m_pNode.get();
    if (!node) return;
    const ink::Ref<ink::Sprite> picture = Tools::GetSpriteFromWriteablePath(image.m_ImageName);
    if (!picture) return;
    if (image.m_Tag != 0)
        return node->addChild(Tools::CreateMaskedSprite(picture.get(), "mask.png"));
    picture->setAnchor({0, 0});
    picture->setScale(node->contentSize().width / picture->contentSize().width);
    node->addChild(picture);
}

CCResDownload::CCResDownload()
    : m_Worker({.maxReply = kLargestFile, .logsReplies = false}),
      m_pTimer(ink::make<ink::Object>()) {}

bool CCResDownload::OnRequestImgAndShow(ink::Node* node, const std::string& base,
                                        const std::string& path, const std::string& fileName) {
    const std::string folder = ink::Files::instance().writablePath();
    if (fileName.ends_with('/') || !IsSafeResourceName(folder, fileName)) return false;
    const std::string notification =
        node ? CCImageNotificationCenter::GetInstance()->AddObserver(fileName, node, 0) : "";
    const HttpWorker::Post get{.url = base + path + fileName, .body = "", .onlyGet = true};
    m_Worker.Send({[get] { return get; },
                   [fileName, notification](const HttpWorker::Response& response) {
                       auto& center = *CCImageNotificationCenter::GetInstance();
                       if (Save(response, fileName)) center.PostNotification(notification);
                       center.RemoveObserver(notification);
                   }});
    ink::Scheduler::instance().schedule(
        m_pTimer.get(), "HandOver", [this](float) { m_Worker.HandOver(); }, 0);
    return true;
}

}  // namespace ZR
