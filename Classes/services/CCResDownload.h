#pragma once

#include <map>
#include <string>

#include "Classes/Common/HttpWorker.h"
#include "Classes/Common/Singleton.h"
#include "engine/node.h"

// Remote pictures, such as avatars. No screen shows one at present.
namespace ZR {

// CCImageNotificationCenter keeps the pictures that nodes are waiting for, and puts each into its
// node when it is told that the file is in the writable folder.
class CCImageNotificationCenter : public Singleton<CCImageNotificationCenter> {
  public:
    // With tag 0 the picture will fill the node's width from its lower left corner; with any other
    // it is cut to the round mask. Answers the name of its notification.
    std::string AddObserver(const std::string& imageName, ink::Node* node, int tag);
    void RemoveObserver(const std::string& notification) { m_Waiting.erase(notification); }
    void PostNotification(const std::string& notification);  // shows the picture, once

  private:
    struct Imgstruct {
        std::string m_ImageName;
        ink::Weak<ink::Node> m_pNode;
        int m_Tag;
    };

    static void ImageLoaded(const Imgstruct& image);

    std::map<std::string, Imgstruct> m_Waiting;  // by notification
    int m_ObserverCount = 0;
};

// CCResDownload fetches base + path + fileName and saves it under that name in the writable folder.
// A download that fails leaves an older file as it is; a name that would lead out of the folder is
// refused.
class CCResDownload : public Singleton<CCResDownload> {
  public:
    CCResDownload();

    bool OnRequestResAndSave(const std::string& base, const std::string& path,
                             const std::string& fileName) {
        return OnRequestImgAndShow(nullptr, base, path, fileName);
    }
    // And shows it in the node, if there is one and it still lives then.
    bool OnRequestImgAndShow(ink::Node* node, const std::string& base, const std::string& path,
                             const std::string& fileName);

  private:
    HttpWorker m_Worker;
    ink::Ref<ink::Object> m_pTimer;  // owns the call that takes the worker's responses
};

}  // namespace ZR
