// Builds objects from text: scenes (assets/scenes/NAME.xml), templates (assets/templates/*.xml), and the
// same text written in code by tools and tests.
//
//   <scene>
//     <Canvas>
//       <Panel name="card" at="bottom wide" size="-64 400" color="paper" radius="24">
//         <Text text="Hello" style="title"/>
//         <PrimaryButton text="Start" click="Begin" field="_buttonStart"/>
//       </Panel>
//     </Canvas>
//   </scene>
//
// An element is an object. Its tag is Object, a component class (an object with that component), or a
// template. Attributes:
//   name active tag layer   of the object; a nameless one is called like its tag
//   template="true"         a pattern for clones: never wakes, never shows
//   add="Group Fader"       more components
//   Button.sound="tap"      a field of another component on the object, which is added if need be
//   field="_close"          hands the object, or its fitting component, to that field of the nearest
//                           enclosing component that has it; lists of handles grow
//   text="Start"            a field of the tag's component (the underscore of `_text` may be left out), or a
//                           parameter of the template; a field of the template's first object otherwise
//   target="#card"          a handle: the nearest object of that name, seen from here outwards
//   click="Begin"           a method: of the nearest enclosing component that lists it, or "#card.Begin"
//   as="{cell}"             the tag, where a parameter decides
//   if="{icon}"             leaves the element out when empty or false; if="!{icon}" the other way round
// An element in lower case is an item of a list of its parent's component: <tween/> of the field `_tweens`.
//
// Place, all in units of the design (1080 wide), y upwards:
//   fill="top right bottom left"   fills the parent but for these margins; what is left out is as on the other
//                                  side. What says nothing about its place fills its parent.
//   at="top left"           held at that point of the parent, with pos="x y" from there
//   size="w h" width height without one of them it is as wide or high as its parent: at="top" height="120"
//                           after the words wide or tall it counts from the parent's: at="top wide" size="-64 120"
//   pivot="x y" anchors="left bottom right top" angle scale="s" depth
//
// Templates:
//   <templates>
//     <template name="PrimaryButton" text="" width="480">
//       <Button width="{width}" height="120"><Text text="{text}"/><slot/></Button>
//     </template>
//   </templates>
// An attribute that consists of an empty parameter is left out. What is written inside the use of a
// template takes the place of <slot/>, or of <slot name="x"/> for elements with slot="x"; without a slot it
// is added to the template's first object.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/core/Object.h"

namespace engine {

// One line for every mistake found: "scenes/M04_09.xml:12: there is no 'Buton' (did you mean 'Button'?)".
struct SceneError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Fills the scene from its file. World::buildScene is this.
void BuildScene(Scene& scene);

// Builds the elements of the text and returns the first one's object.
Object& BuildObject(std::string_view xml, Object& parent);
Object& BuildObject(std::string_view xml, Scene& scene);

// Attributes that stand for a field of a component wherever they are used: grow="1" for
// LayoutItem.grow="1". Call it before the first scene is built.
void AddShorthand(std::string attribute, std::string componentField);

// More templates, written in code like a file of them.
void AddTemplates(std::string_view xml);

// Reads the templates again before their next use, for tools that show changes at once.
void ForgetSceneFiles();

}  // namespace engine
