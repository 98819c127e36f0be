// One download of the web loader, from the wish to the bytes.
#pragma once

#include "engine/draw/Texture.h"
#include "engine/objects/Action.h"
#include "net/web/WWWRequest.h"

namespace bowling {

enum class DownLoadTypes { None, Texture };

/// A transfer that several downloads may share. A picture is decoded once for all of them.
class WWW final : public Transfer {
public:
    using Transfer::Transfer;

    const std::string& text() const { return Reply().bytes; }
    const std::string& error() const { return Reply().error; }
    /// None if it is no picture.
    const std::shared_ptr<engine::Texture>& texture() {
        if (!decoded) decoded = engine::Texture::Decode(text());
        return *decoded;
    }

private:
    std::optional<std::shared_ptr<engine::Texture>> decoded;
};

struct WWWObject;
using CallbackLoadComplete = Action<WWWObject&>;

/// What may be asked of a download besides its address and key.
struct LoadOptions {
    bool                 isSaveFile = false;   ///< general queue: keep it in the file cache
    bool                 isMemory   = false;   ///< keep it in memory
    bool                 isRequest  = false;   ///< post what the loader's WWWRequest() holds
    int                  priority   = 0;       ///< higher starts earlier
    CallbackLoadComplete onCallback;           ///< called once; the transfer is released afterwards, so take what is needed
    bool                 isTimeCheck = false;  ///< title queue: give up after _cfTimeOutMaxTime
    Action<float>        progressCallBack;     ///< general queue: every frame, and 1 at the end
};

struct WWWObject : LoadOptions {
    DownLoadTypes        downdloadType = DownLoadTypes::None;
    std::string          wwwPath, privateKey;
    std::shared_ptr<WWW> www;  ///< none before the start, after the release and after a time-out
    bool                 isTimeOut = false;
    std::string          strpostData;
    WWWRequest::Form     formData;
    WWWRequest::Headers  headers;

    bool IsSuccess() const { return www && www->error().empty(); }
    /// None if it is no picture, or was not asked for as one.
    std::shared_ptr<engine::Texture> Texture() const {
        return IsSuccess() && downdloadType == DownLoadTypes::Texture ? www->texture() : nullptr;
    }
};

}  // namespace bowling
