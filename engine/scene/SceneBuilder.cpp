#include "engine/scene/SceneBuilder.h"

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/scene/Placement.h"
#include "engine/scene/Templates.h"
#include "engine/scene/Theme.h"

namespace engine {

namespace {

std::map<std::string, std::string, std::less<>>& Shorthands() {
    static std::map<std::string, std::string, std::less<>> shorthands;
    return shorthands;
}

// ---- What is being read

struct Frame;

// An element together with the template use that its parameters come from.
struct Piece {
    pugi::xml_node node;
    const Frame* frame;
    std::string Place() const;  // file and line, and those of the scene that uses the template
};

// A scene file, or one use of a template.
struct Frame {
    const XmlFile* file;
    std::string_view templateName;  // none: a scene, where braces are ordinary text
    std::map<std::string, std::string, std::less<>> parameters;
    std::vector<Piece> content;  // what was written inside the use of the template
    int number = 0;              // tells uses apart when they are over
    Piece use{{}, nullptr};      // of the template
};

std::string Piece::Place() const {
    const Piece* outermost = this;
    while (outermost->frame->use.frame) outermost = &outermost->frame->use;
    const std::string place = frame->file->Place(node);
    return outermost == this ? place : Join(place, ", used by ", outermost->Place());
}

struct Attribute {
    std::string name, value;
    Piece piece;
    std::string Place() const { return piece.Place(); }
};

struct Element {
    std::string tag;
    Piece piece;
    std::vector<Attribute> attributes;
    std::vector<Piece> content;
};

std::vector<std::string> ClassNames() {
    std::vector<std::string> names;
    for (const ClassInfo* each : AllClasses()) names.push_back(each->name);
    return names;
}

bool IsLower(std::string_view text) { return !text.empty() && text[0] >= 'a' && text[0] <= 'z'; }

// ---- The builder

class Builder {
  public:
    explicit Builder(Scene& target) : _scene(target) {}

    // Everything or nothing: after a mistake what was built so far is removed.
    Object& Run(const XmlFile& file, pugi::xml_node root, bool isFile, Object* parent) {
        Theme::Get();  // fields use its names
        const Frame frame{&file};
        std::vector<Object*> built;
        std::vector<Piece> pieces;
        if (isFile) {
            if (root.name() != std::string_view("scene")) _mistakes.Add(file.Place(root), "expected <scene>");
            for (const pugi::xml_node node : root.children()) pieces.push_back({node, &frame});
        } else {
            for (const pugi::xml_node node : file.Document().children()) pieces.push_back({node, &frame});
        }
        for (const Piece& piece : Expand(pieces))
            if (Object* object = Build(Read(piece), parent)) built.push_back(object);
        for (const Link& link : _links) Guard(link, link.connect);
        for (Object* object : built) Author(*object);
        if (built.empty()) _mistakes.Add(file.Place(root), "there is no object");
        try {
            _mistakes.ThrowIfAny();
        } catch (...) {
            for (Object* object : built) object->DestroyNow();
            throw;
        }
        return *built.front();
    }

  private:
    // Places take time to find: only mistakes ask for them.
    template <class Where, class Call>
    void Guard(const Where& where, Call&& call) {
        try {
            call();
        } catch (const std::exception& error) {
            _mistakes.Add(where.Place(), error.what());
        }
    }

    // ---- From text to elements

    std::string Fill(std::string_view text, const Piece& piece, bool& isEmptyParameter) {
        isEmptyParameter = false;
        if (piece.frame->templateName.empty() || text.find('{') == text.npos) return std::string(text);
        std::string filled;
        size_t at = 0;
        while (at < text.size()) {
            const size_t open = text.find('{', at), close = text.find('}', open);
            filled += text.substr(at, open - at);
            if (open == text.npos || close == text.npos) {
                if (open != text.npos) filled += text.substr(open);
                break;
            }
            const std::string_view name = text.substr(open + 1, close - open - 1);
            const auto parameter = piece.frame->parameters.find(name);
            if (parameter != piece.frame->parameters.end()) {
                filled += parameter->second;
            } else {
                filled += text.substr(open, close - open + 1);  // "{0} points" stays as it is
                if (IsLower(name)) _mistakes.Add(piece.Place(), Join("the template has no parameter '", name, "'"));
            }
            at = close + 1;
            if (open == 0 && at == text.size()) isEmptyParameter = filled.empty();
        }
        return filled;
    }

    // Puts what was written inside a template's use in the place of its slots, and leaves out what an
    // `if` forbids.
    std::vector<Piece> Expand(const std::vector<Piece>& pieces) {
        std::vector<Piece> expanded;
        for (const Piece& piece : pieces) {
            if (piece.node.type() == pugi::node_pcdata)
                _mistakes.Add(piece.Place(), "text belongs into an attribute");
            if (piece.node.type() != pugi::node_element) continue;
            if (const auto condition = piece.node.attribute("if")) {
                std::string_view text = condition.value();
                const bool wanted = !text.starts_with('!');
                bool isEmpty;
                const std::string value = Fill(text.substr(!wanted), piece, isEmpty);
                if ((!value.empty() && value != "false") != wanted) continue;
            }
            if (piece.node.name() != std::string_view("slot")) {
                expanded.push_back(piece);
                continue;
            }
            const std::string_view name = piece.node.attribute("name").value();
            std::vector<Piece> inside;
            for (const Piece& given : piece.frame->content)
                if (given.node.attribute("slot").value() == name) inside.push_back(given);
            if (inside.empty())
                for (const pugi::xml_node node : piece.node.children()) inside.push_back({node, piece.frame});
            for (const Piece& each : Expand(inside)) expanded.push_back(each);
        }
        return expanded;
    }

    Element Read(const Piece& piece) {
        Element element{piece.node.name(), piece, {}, {}};
        for (const pugi::xml_attribute attribute : piece.node.attributes()) {
            const std::string_view name = attribute.name();
            bool isEmptyParameter;
            std::string value = Fill(attribute.value(), piece, isEmptyParameter);
            if (isEmptyParameter || name == "if" || name == "slot") continue;
            if (name == "as") element.tag = value;
            else element.attributes.push_back({std::string(name), std::move(value), piece});
        }
        for (const pugi::xml_node node : piece.node.children()) element.content.push_back({node, piece.frame});
        return element;
    }

    Object* Build(Element element, Object* parent) {
        const auto& templates = Templates::Loaded().byName;
        const auto found = templates.find(element.tag);
        // Inside the template "Slider" the word means the component.
        if (found != templates.end() && element.piece.frame->templateName != element.tag)
            return BuildTemplate(found->first, found->second, std::move(element), parent);

        const ClassInfo* info = FindClass(element.tag);
        if (!info && element.tag != "Object") {
            std::vector<std::string> known = {"Object"};
            for (const auto& [name, each] : templates) known.push_back(name);
            std::ranges::copy(ClassNames(), std::back_inserter(known));
            _mistakes.Add(element.piece.Place(),
                         Join("there is no component or template '", element.tag, "'", Suggest(element.tag, known)));
        }
        return BuildObject(element, info, parent);
    }

    // What the use of a template says counts more than what the template says.
    static void Override(std::vector<Attribute>& own, std::vector<Attribute> given) {
        const auto gives = [&](std::string_view name) {
            return std::ranges::find(given, name, &Attribute::name) != given.end();
        };
        const auto drop = [&](const std::vector<std::string_view>& names) {
            std::erase_if(own, [&](const Attribute& each) { return std::ranges::find(names, each.name) != names.end(); });
        };
        if (gives("fill")) drop({"size", "width", "height"});
        if (gives("fill") || gives("at") || gives("anchors")) drop({"fill", "at", "anchors", "pos", "pivot"});
        for (Attribute& attribute : given) {
            const auto same = std::ranges::find(own, attribute.name, &Attribute::name);
            if (same == own.end()) own.push_back(std::move(attribute));
            else if (attribute.name == "add") same->value += " " + attribute.value;
            else *same = std::move(attribute);
        }
    }

    Object* BuildTemplate(const std::string& name, const Template& used, Element element, Object* parent) {
        for (const Frame* around = element.piece.frame; around; around = around->use.frame) {
            if (around->templateName != name) continue;
            _mistakes.Add(used.file->Place(used.node), Join("the template '", name, "' contains itself"));
            return nullptr;
        }
        Frame frame{used.file, name, {}, {}, ++_frames, element.piece};
        for (const pugi::xml_attribute parameter : used.node.attributes())
            if (parameter.name() != std::string_view("name")) frame.parameters[parameter.name()] = parameter.value();
        std::vector<Attribute> others;
        for (Attribute& attribute : element.attributes) {
            const auto parameter = frame.parameters.find(attribute.name);
            if (parameter != frame.parameters.end()) parameter->second = std::move(attribute.value);
            else others.push_back(std::move(attribute));
        }
        Element first = Read({used.first, &frame});
        if (used.hasSlot) frame.content = element.content;
        else first.content.insert(first.content.end(), element.content.begin(), element.content.end());
        // A template's object is called like it.
        if (std::ranges::find(first.attributes, "name", &Attribute::name) == first.attributes.end())
            first.attributes.push_back({"name", name, first.piece});
        Override(first.attributes, std::move(others));
        return Build(std::move(first), parent);
    }

    // ---- From elements to objects

    Object* BuildObject(const Element& element, const ClassInfo* info, Object* parent) {
        const auto given = [&](std::string_view name) -> const Attribute* {
            const auto found = std::ranges::find(element.attributes, name, &Attribute::name);
            return found == element.attributes.end() ? nullptr : &*found;
        };
        const Attribute* name = given("name");
        const std::string objectName = name ? name->value : element.tag;
        Object& object = parent ? parent->AddChild(objectName) : _scene.AddRoot(objectName);
        _namedIn[&object] = (name ? name->piece : element.piece).frame->number;

        Component* own = nullptr;
        if (info) Guard(element.piece, [&] { own = &object.Add(*info); });
        if (const Attribute* add = given("add"))
            for (const std::string_view each : SplitText(add->value, " ")) AddComponent(object, each, *add);

        Placement placement;
        for (const Attribute& attribute : element.attributes) {
            const auto read = [&](auto& field) { Guard(attribute, [&] { ReadText(field, attribute.value); }); };
            bool flag = false;
            if (attribute.name == "name" || attribute.name == "add" || attribute.name == "field") continue;
            if (attribute.name == "tag") object.tag = attribute.value;
            else if (attribute.name == "layer") read(object.layer);
            else if (attribute.name == "active") {
                flag = true;
                read(flag);
                if (!flag) object.SetActive(false);
            } else if (attribute.name == "template") {
                read(flag);
                if (flag) object.MarkTemplate();
            } else if (!placement.Take(attribute.name, attribute.value))
                SetAttribute(object, own, attribute);
        }
        Guard(element.piece, [&] { placement.Apply(object.transform); });
        if (const Attribute* field = given("field"))
            for (const std::string_view each : SplitText(field->value, " ")) HandOver(object, each, *field);

        std::vector<Piece> items;
        for (const Piece& piece : Expand(element.content)) {
            if (IsLower(piece.node.name())) items.push_back(piece);
            else Build(Read(piece), &object);
        }
        FillLists(object, items);
        return &object;
    }

    Component* AddComponent(Object& object, std::string_view name, const Attribute& attribute) {
        const ClassInfo* info = FindClass(name);
        if (!info) {
            _mistakes.Add(attribute.Place(), Join("there is no component '", name, "'", Suggest(name, ClassNames())));
            return nullptr;
        }
        // A derived class counts: what it inherits can be set by the name of its base.
        for (auto& component : object.Components())
            if (info->cast(*component)) return component.get();
        Component* added = nullptr;
        Guard(attribute, [&] { added = &object.Add(*info); });
        return added;
    }

    const std::vector<FieldInfo>& FieldsOf(Component& component) {
        const auto [entry, isNew] = _fields.try_emplace(&component);
        const ClassInfo* info = isNew ? FindClass(component) : nullptr;
        if (info) entry->second = info->fields(component);
        return entry->second;
    }

    static const FieldInfo* FindField(const std::vector<FieldInfo>& list, std::string_view name) {
        for (const FieldInfo& field : list)
            if (field.name == name || (field.name.starts_with('_') && field.name.substr(1) == name)) return &field;
        return nullptr;
    }

    void SetAttribute(Object& object, Component* own, const Attribute& attribute) {
        std::string_view name = attribute.name;
        const auto shorthand = Shorthands().find(name);
        if (shorthand != Shorthands().end() && !(own && FindField(FieldsOf(*own), name))) name = shorthand->second;
        const size_t dot = name.find('.');
        if (dot != name.npos && !IsLower(name) && name[0] != '_') {
            own = AddComponent(object, name.substr(0, dot), attribute);
            name = name.substr(dot + 1);
            if (!own) return;
        }
        if (!own) {
            _mistakes.Add(attribute.Place(), Join("an Object has no '", name, "'"));
            return;
        }
        SetField(object, FieldsOf(*own), name, ClassName(*own), attribute);
    }

    void SetField(Object& object, const std::vector<FieldInfo>& list, std::string_view name, const std::string& owner,
                  const Attribute& attribute) {
        const size_t dot = name.find('.');
        const FieldInfo* field = FindField(list, name.substr(0, dot));
        if (field && dot != name.npos && field->type->parts)
            return SetField(object, field->type->parts(field->address), name.substr(dot + 1), std::string(field->name), attribute);
        if (!field) {
            std::vector<std::string> known;
            for (const FieldInfo& each : list) known.emplace_back(each.name.substr(each.name.starts_with('_')));
            _mistakes.Add(attribute.Place(), Join(owner, " has no field '", name, "'", Suggest(name, known)));
            return;
        }
        if (MethodRef* method = field->As<MethodRef>()) {
            Connect(attribute, [this, method, &object, text = attribute.value, number = attribute.piece.frame->number] {
                FindMethod(*method, object, text, number);
            });
        } else if (field->type->refer) {
            Connect(attribute, [this, field = *field, &object, text = attribute.value, number = attribute.piece.frame->number] {
                for (const std::string_view each : SplitText(text, ", ")) Refer(field, object, each, number);
            });
        } else if (field->type->read) {
            try {
                field->type->read(field->address, attribute.value);
            } catch (const std::exception& error) {
                _mistakes.Add(attribute.Place(), Join(name, ": ", error.what()));
            }
        } else {
            _mistakes.Add(attribute.Place(), Join(owner, ".", name, " cannot be written as an attribute"));
        }
    }

    void HandOver(Object& object, std::string_view name, const Attribute& attribute) {
        for (Object* above = object.Parent(); above; above = above->Parent()) {
            for (auto& component : above->Components()) {
                const FieldInfo* field = FindField(FieldsOf(*component), name);
                if (!field || !field->type->refer) continue;
                if (!field->type->refer(field->address, object))
                    _mistakes.Add(attribute.Place(), Join("'", object.name, "' has no component that fits ",
                                                         ClassName(*component), ".", name));
                return;
            }
        }
        _mistakes.Add(attribute.Place(), Join("no component around '", object.name, "' has a field '", name, "' for it"));
    }

    // All items of a list first, so that none moves while it is filled.
    void FillLists(Object& object, const std::vector<Piece>& pieces) {
        std::map<std::string_view, std::vector<Piece>> lists;
        for (const Piece& piece : pieces) lists[piece.node.name()].push_back(piece);
        for (const auto& [name, items] : lists) {
            const FieldInfo* list = nullptr;
            for (auto& component : object.Components())
                if (!list) list = FindField(FieldsOf(*component), std::string(name) + "s");
            if (!list || !list->type->grow) {
                _mistakes.Add(items[0].Place(), Join("'", object.name, "' has no list '", name, "'"));
                continue;
            }
            const auto records = list->type->grow(list->address, items.size());
            for (size_t i = 0; i < items.size(); ++i) {
                const auto parts = records[i].type->parts(records[i].address);
                for (const Attribute& attribute : Read(items[i]).attributes)
                    SetField(object, parts, attribute.name, std::string(name), attribute);
            }
        }
    }

    // ---- Links between objects, made when all exist

    void Connect(const Attribute& attribute, std::function<void()> connect) {
        _links.push_back({attribute.Place(), std::move(connect)});
    }

    Object* FindBelow(Object& object, std::string_view name, std::optional<int> number) {
        for (auto& child : object.Children()) {
            if (child->name == name && (!number || NumberOf(*child) == *number)) return child.get();
            if (Object* found = FindBelow(*child, name, number)) return found;
        }
        return nullptr;
    }
    int NumberOf(const Object& object) const {
        const auto found = _namedIn.find(&object);
        return found == _namedIn.end() ? -1 : found->second;
    }

    // A name means an object that was named in the same file or use of a template, if there is one: the parts
    // of a widget don't mix with those of widgets inside it.
    Object& FindNearest(Object& from, std::string_view name, int number) {
        if (name.starts_with('#')) name.remove_prefix(1);
        for (const std::optional<int> within : {std::optional(number), std::optional<int>()})
            for (Object* around = &from; around; around = around->Parent()) {
                if (Object* found = FindBelow(*around, name, within)) return *found;
                if (around->name == name && (!within || NumberOf(*around) == *within)) return *around;
            }
        std::vector<std::string> known;
        for (auto& root : _scene.Roots()) {
            if (root->name == name) return *root;
            if (Object* found = root->Find(name)) return *found;
            root->Visit([&](const Object& object) { known.push_back(object.name); });
        }
        throw std::runtime_error(Join("there is no object '", name, "'", Suggest(name, known)));
    }

    void Refer(const FieldInfo& field, Object& from, std::string_view name, int number) {
        if (!field.type->refer(field.address, FindNearest(from, name, number)))
            throw std::runtime_error(Join("'", name, "' has no component that fits ", field.name));
    }

    void FindMethod(MethodRef& method, Object& from, std::string_view text, int number) {
        const size_t dot = text.find('.');
        method.method = text.substr(dot == text.npos ? 0 : dot + 1);
        Object& around = dot == text.npos ? from : FindNearest(from, text.substr(0, dot), number);
        method.target = around.FindMethod(method.method);
        if (method.target && (dot == text.npos || &method.target->GetObject() == &around)) return;
        throw std::runtime_error(Join("no component there lists a method '", method.method, "'"));
    }

    void Author(Object& object) {
        for (size_t i = 0; i < object.Children().size(); ++i) Author(*object.Children()[i]);
        for (size_t i = 0; i < object.Components().size(); ++i) {
            Component& component = *object.Components()[i];
            Guard(Authored{component}, [&] { component.RunAuthor(); });
        }
    }

    struct Authored {
        Component& component;
        std::string Place() const {
            const Object& object = component.GetObject();
            return Join(object.GetScene().Name(), ", '", object.name, "', ", ClassName(component));
        }
    };

    struct Link {
        std::string place;  // what it was read from is gone when it is connected
        std::function<void()> connect;
        const std::string& Place() const { return place; }
    };

    Scene& _scene;
    Mistakes _mistakes;
    std::vector<Link> _links;
    std::unordered_map<Component*, std::vector<FieldInfo>> _fields;
    std::unordered_map<const Object*, int> _namedIn;  // the number of the frame that each name was written in
    int _frames = 0;
};

Object& BuildText(std::string_view xml, Scene& scene, Object* parent) {
    const XmlFile file("text", xml);
    BuildScope building;
    return Builder(scene).Run(file, file.Root(), false, parent);
}

std::string SceneFile(std::string_view name) { return Join("scenes/", name, ".xml"); }

}  // namespace

void BuildScene(Scene& scene) {
    const std::string name = SceneFile(scene.Name());
    const auto text = ReadAsset(name);
    if (!text) throw SceneError("there is no " + name);
    const XmlFile file(name, *text);
    BuildScope building;
    Builder(scene).Run(file, file.Root(), true, nullptr);
}

Object& BuildObject(std::string_view xml, Object& parent) { return BuildText(xml, parent.GetScene(), &parent); }
Object& BuildObject(std::string_view xml, Scene& scene) { return BuildText(xml, scene, nullptr); }

void AddShorthand(std::string attribute, std::string componentField) {
    Shorthands()[std::move(attribute)] = std::move(componentField);
}

void AddTemplates(std::string_view xml) {
    Mistakes mistakes;
    Templates::Loaded().Read("text", xml, mistakes);
    mistakes.ThrowIfAny();
}

void ForgetSceneFiles() { Templates::Forget(); }

}  // namespace engine
