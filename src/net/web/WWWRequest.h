// What the next form post will carry.
#pragma once

#include "engine/http/Transfer.h"

#include <map>
#include <string>

namespace bowling {

using namespace engine;

/// Fill it and queue the post in one step: queueing takes the content, and the next request starts from nothing.
class WWWRequest {
public:
    using Form    = std::optional<HttpRequest::Fields>;
    using Headers = std::map<std::string, std::string>;

    void AddPostData(const std::string& name, const std::string& stringValue) {
        m_postData += (m_postData.empty() ? "" : "&") + name + "=" + stringValue;
        if (!m_formData) m_formData.emplace();
        m_formData->emplace_back(name, stringValue);
    }
    void AddPostData(const std::string& name, int intValue) { AddPostData(name, std::to_string(intValue)); }
    void AddHeaderData(const std::string& headerKey, const std::string& headerValue) {
        m_headers.emplace(headerKey, headerValue);
    }

    /// The fields as one text, nothing escaped: to read, not to send.
    const std::string& StrPostData() const { return m_postData; }
    const Form&        WWWFormData() const { return m_formData; }
    const Headers&     GetHeaders() const { return m_headers; }

    void ClearPostData() { m_postData.clear(); }
    void ClearHeaders() { m_headers.clear(); }
    void ClearForm() { m_formData.reset(); }

private:
    Form        m_formData;
    std::string m_postData;
    Headers     m_headers;
};

}  // namespace bowling
