/*
 * Turns records as they are written into complete ones. Load hands a file's record to Expand,
 * which fills the $names and then works recursively: the part that a record uses is read, filled
 * and expanded first, the record's own kids come next, and the record is laid over the part last.
 * Kids with a "repeat" are multiplied after their own expansion. Parts and finished records stay
 * in one Cache, whose list of open parts stops a part from using itself, even through others.
 */
#include "engine/scene/ObjectRecord.h"

#include "engine/runtime/Class.h"
#include "engine/runtime/Content.h"
#include "engine/runtime/Geometry.h"
#include "engine/runtime/Program.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <stdexcept>

namespace Engine {
namespace {

using Values = std::map<std::string, Json>;

struct Cache {
    std::map<std::string, std::string> files; // of the parts, by their names
    std::map<std::string, Json> parts;        // as written
    std::map<std::string, std::shared_ptr<const Json>> records;
    std::vector<std::string> open; // parts that are being put in
};

// Templates/Parts comes first, so a part there hides a template of the same name. Only names that
// were found are kept; a missing one is looked for anew each time.
const std::string& PartFile(const std::string& name) {
    auto& files = Program::Part<Cache>().files;
    if (const auto known = files.find(name); known != files.end())
        return known->second;
    for (const char* const folder : {"Templates/Parts/", "Templates/"})
        if (ObjectRecords::Exists(folder + name))
            return files[name] = folder + name;
    throw std::invalid_argument("there is no part '" + name + "' in Templates/Parts or Templates");
}

bool IsNameCharacter(char c) {
    return std::isalnum(static_cast<unsigned char>(c));
}

const Json& ValueOf(const std::string& name, const Values& values) {
    const auto found = values.find(name);
    if (found == values.end())
        throw std::invalid_argument("nothing gives $" + name + " a value");
    return found->second;
}

// A text that is just "$name" becomes the value itself; within a text the value is written out.
Json Fill(const std::string& text, const Values& values) {
    std::string filled;
    for (size_t i = 0; i < text.size();) {
        if (text[i] != '$') {
            filled += text[i++];
            continue;
        }
        size_t end = i + 1;
        while (end < text.size() && IsNameCharacter(text[end]))
            end++;
        if (end == i + 1) {
            filled += '$';
            i = end + (end < text.size() && text[end] == '$');
            continue;
        }
        const std::string name = text.substr(i + 1, end - i - 1);
        const Json& value = ValueOf(name, values);
        // With shown as true, "$shown" gives the boolean itself, so its kind survives, while
        // "Shown: $shown" gives the text "Shown: true". What is put in isn't searched for further
        // $names.
        if (i == 0 && end == text.size())
            return value;
        filled += value.IsText() ? value.AsText() : value.Dump();
        i = end;
    }
    return filled;
}

Json FillAll(const Json& json, const Values& values) {
    if (json.IsText())
        return json.AsText().find('$') == std::string::npos ? json : Fill(json.AsText(), values);
    if (json.IsList()) {
        Json::List list;
        list.reserve(json.Items().size());
        for (const Json& item : json.Items())
            list.push_back(FillAll(item, values));
        return list;
    }
    if (json.IsObject()) {
        Json::Object object;
        object.reserve(json.Members().size());
        for (const auto& [key, value] : json.Members())
            object.push_back({key, FillAll(value, values)});
        return object;
    }
    return json;
}

Values DefaultsOf(const Json& part) {
    Values values;
    if (const Json* const defaults = part.Find("defaults"))
        for (const auto& [key, value] : defaults->Members())
            values[key] = value;
    return values;
}

std::string NameOf(const Json& record) {
    const Json* const name = record.Find("name");
    return name ? name->AsText() : "";
}

void LayOver(Json& record, Json upper);

// Kids are matched by name; nameless ones are added at the end. Each search also sees those added
// before, so two upper kids of the same new name end up merged.
void LayKidsOver(Json& kids, Json upper) {
    for (Json& kid : upper.Items()) {
        const std::string name = NameOf(kid);
        auto& list = kids.Items();
        const auto same =
            std::ranges::find_if(list, [&](const Json& each) { return !name.empty() && NameOf(each) == name; });
        if (same == list.end())
            kids.Add(std::move(kid));
        else
            LayOver(*same, std::move(kid));
    }
}

// A component that both have is merged field by field; other values are replaced whole, apart from
// lists of kids. Over {"Door": {"speed": 2, "open": true}}, {"Door": {"speed": 5}} gives speed 5
// and leaves open true.
void LayOver(Json& record, Json upper) {
    for (auto& [key, value] : upper.Members()) {
        Json& place = record[key];
        if (place.IsList() && key == "kids")
            LayKidsOver(place, std::move(value));
        else if (place.IsObject() && value.IsObject() && ObjectRecords::IsComponent(key))
            LayOver(place, std::move(value));
        else
            place = std::move(value);
    }
}

class Expander {
public:
    // `record` has all its $names filled.
    Json Expand(Json record, const Values& passedOn) {
        Json expanded;
        if (const Json* const use = record.Find("use"))
            expanded = Part(use->AsText(), record, passedOn);
        // These have done their work by now: Part has read "with", and the values of "defaults"
        // are taken before Expand is called. "use" stays, and the outer record's replaces the
        // part's.
        std::erase_if(record.Members(),
                      [](const Json::Member& each) { return each.key == "with" || each.key == "defaults"; });
        if (record.Find("kids"))
            try {
                // Kids are expanded before the record is laid over its part, so that their names
                // are compared in their final form with those of the part's kids, which Part has
                // already expanded.
                record["kids"] = Kids(std::move(record["kids"]));
            } catch (const std::exception& failure) {
                DataError::Within(".kids", failure);
            }
        if (expanded.IsNull())
            return record;
        LayOver(expanded, std::move(record));
        return expanded;
    }

private:
    Json Part(const std::string& name, const Json& user, const Values& passedOn) {
        const std::string& file = PartFile(name);
        Cache& cache = Program::Part<Cache>();
        if (std::ranges::count(cache.open, file))
            throw std::invalid_argument("the part '" + name + "' uses itself");
        const auto [place, isNew] = cache.parts.try_emplace(file);
        if (isNew)
            place->second = Content::ReadJson(file + ".json");
        // Stays valid while nested parts are added to the map, as a std::map doesn't move its
        // entries.
        const Json& part = place->second;

        // What stands nearest to the user wins: with a default price of 50, 80 passed on and 100
        // in "with", the part sees 100; without "with" it sees 80.
        Values values = DefaultsOf(part);
        for (const auto& [key, value] : passedOn)
            values[key] = value;
        if (const Json* const with = user.Find("with"))
            for (const auto& [key, value] : with->Members())
                values[key] = value;

        cache.open.push_back(file);
        try {
            Json expanded = Expand(FillAll(part, values), values);
            cache.open.pop_back();
            return expanded;
        } catch (const std::exception& failure) {
            // The file has to leave the list on failure too, or its next use would be taken for
            // one that uses itself.
            cache.open.pop_back();
            DataError::Within(file + ".json", failure);
        }
    }

    Json Kids(Json kids) {
        Json::List expanded;
        EachItem(kids, [&](const Json&, size_t i) {
            // Nothing is passed on to kids: their $names were filled along with the whole record,
            // and a part they use gets only its defaults and their "with".
            Json record = Expand(std::move(kids.Items()[i]), {});
            const Json* const repeat = record.Find("repeat");
            if (!repeat)
                expanded.push_back(std::move(record));
            else
                Repeat(record, *repeat, expanded);
        });
        return expanded;
    }

    // Every copy is reckoned from the record, not from the copy before. For "Row" at [1, 0, 0]
    // with n 3 and step [1.2, 0, 0] that gives Row at 1, Row (1) at 2.2 and Row (2) at 3.4.
    // Without "n" there is no copy at all. Turns are added angle by angle.
    static void Repeat(const Json& record, const Json& repeat, Json::List& all) {
        for (const auto& [key, value] : repeat.Members())
            if (key != "n" && key != "step" && key != "turn")
                throw std::invalid_argument("'repeat' has no '" + key + "'");
        const Json* const count = repeat.Find("n");
        const std::string name = NameOf(record);
        for (int i = 0; i < (count ? count->AsInteger() : 0); i++) {
            Json each = record;
            auto& members = each.Members();
            std::erase_if(members, [](const Json::Member& member) { return member.key == "repeat"; });
            if (i > 0 && !name.empty())
                each["name"] = name + " (" + std::to_string(i) + ")";
            for (const auto& [by, key] : {std::pair("step", "at"), std::pair("turn", "turn")})
                if (const Json* const step = repeat.Find(by)) {
                    Vector3 start, difference;
                    if (const Json* const first = record.Find(key))
                        ReadValue(start, *first);
                    ReadValue(difference, *step);
                    each[key] = WriteValue(start + difference * float(i));
                }
            all.push_back(std::move(each));
        }
    }
};

} // namespace

void ObjectRecords::Unload() {
    auto& cache = Program::Part<Cache>();
    cache.parts.clear();
    cache.records.clear();
}

bool ObjectRecords::Exists(const std::string& file) {
    return !Content::Find(file + ".json").empty();
}

Json ObjectRecords::Expand(const Json& record) {
    const Values values = DefaultsOf(record);
    return Expander().Expand(FillAll(record, values), values);
}

std::shared_ptr<const Json> ObjectRecords::Load(const std::string& file) {
    auto& records = Program::Part<Cache>().records;
    if (const auto known = records.find(file); known != records.end())
        return known->second;
    const Json written = Content::ReadJson(file + ".json");
    try {
        // The entry is made only after Expand has succeeded, as the right side of an assignment is
        // evaluated first; a file that failed is tried afresh next time.
        return records[file] = std::make_shared<const Json>(Expand(written));
    } catch (const std::exception& failure) {
        DataError::Within(file + ".json", failure);
    }
}

} // namespace Engine
