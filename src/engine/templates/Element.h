// One element of a template or theme file, as modules see it that read elements of their own.
#pragma once

#include "engine/objects/Fields.h"

#include <functional>

namespace engine {

class Element {
public:
    explicit Element(void* node) : node(node) {}

    std::string_view Name() const;
    std::string_view Text() const;
    bool             Has(const char* attribute) const;
    std::string_view Get(const char* attribute, std::string_view otherwise = {}) const;
    void             EachAttribute(const std::function<void(std::string_view name, std::string_view value)>& visit) const;
    void             EachChild(const std::function<void(Element child)>& visit) const;
    /// Where it stands in its file, for reports.
    size_t Offset() const;

    /// Leaves the value alone if the attribute is missing; false if it is there and cannot be read.
    template <class T>
    bool Read(const char* attribute, T& value) const {
        return !Has(attribute) || ReadValue(Get(attribute), value);
    }

private:
    void* node;
};

}  // namespace engine
