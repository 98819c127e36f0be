/*
 * Walks through the text by searching for angle brackets, without building a tree or checking that
 * tags match. The plain Next moves one tag on and sets name, text and direction; the other two
 * forms repeat it until a tag fits. Results are views into the caller's text, except that a text
 * with an & is decoded into a buffer of the reader.
 */
#include "engine/formats/TagReader.h"

#include "engine/text/Words.h"

namespace engine {

/// The characters that a text can only hold under another name; any other & stands for itself.
static std::string Decoded(std::string_view text) {
    static constexpr std::pair<std::string_view, char> Marks[] = {
        {"&lt;", '<'}, {"&gt;", '>'}, {"&amp;", '&'}, {"&quot;", '"'}, {"&apos;", '\''}};
    std::string plain;
    while (!text.empty()) {
        // Goes on behind each replaced mark, so &amp;lt; becomes &lt; and not <.
        const auto mark =
            std::find_if(std::begin(Marks), std::end(Marks), [&](const auto& m) { return text.starts_with(m.first); });
        const bool found = mark != std::end(Marks);
        plain += found ? mark->second : text.front();
        text.remove_prefix(found ? mark->first.size() : 1);
    }
    return plain;
}

bool TagReader::Next() {
    if (std::exchange(isClosedAtOnce, false)) {  // <Name/> reads as <Name></Name>
        // The name is still that of the opening tag, so both tags match.
        isOpening = false;
        text      = {};
        return true;
    }
    for (;;) {
        const size_t begin = rest.find('<');
        // Emptying the rest makes further calls return false too.
        if (begin == rest.npos) return rest = {}, false;
        rest.remove_prefix(begin + 1);
        const bool             isComment = rest.starts_with("!--");
        // A comment runs to its own ending, so a > or a tag inside it does not count.
        const std::string_view ending    = isComment ? "-->" : ">";
        const size_t           end       = rest.find(ending);
        if (end == rest.npos) return rest = {}, false;
        name = rest.substr(0, end);
        rest.remove_prefix(end + ending.size());
        if (!isComment && !name.starts_with('?')) break;
    }
    isOpening = !name.starts_with('/');
    if (!isOpening) name.remove_prefix(1);
    if (isOpening && name.ends_with('/')) {
        name.remove_suffix(1);
        isClosedAtOnce = true;
        text           = {};
        return true;
    }
    text = Trimmed(rest.substr(0, rest.find('<')));
    if (text.find('&') != text.npos) text = decoded = Decoded(text);
    return true;
}

bool TagReader::Next(std::string_view wanted) {
    while (Next())
        if (isOpening && Element() == wanted) return true;
    return false;
}

// Also returns tags nested deeper, and stops at the first closing tag of that name, even that of
// an inner element. For <Node/> it returns false at once.
bool TagReader::NextIn(std::string_view element) {
    while (Next()) {
        if (isOpening) return true;
        if (Element() == element) return false;
    }
    return false;
}

}  // namespace engine
