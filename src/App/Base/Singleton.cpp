/*
 * Makes an object outlive its scene, with a canvas of its own if it needs one.
 */
#include "App/Base/Singleton.h"

namespace Quarrow::App {

void KeepAcrossScenes(Ref<Object> object) {
    Ref<Canvas> outer, sorted; // the outermost canvas, and the one whose order applies
    // The walk goes upwards from the parent, so outer ends as the topmost canvas, while sorted
    // stays at the nearest one that is apart.
    for (Ref<Object> above = object->Parent(); above; above = above->Parent())
        if (Ref<Canvas> canvas = above->Get<Canvas>()) {
            outer = canvas;
            if (!sorted && canvas->IsApart())
                sorted = canvas;
        }
    if (sorted) {
        Ref<Object> own = Object::Create(outer->Owner()->Name());
        own->SetActive(false); // until its canvas has all fields
        Ref<Canvas> canvas = own->Add<Canvas>();
        canvas->_DesignSize = outer->_DesignSize;
        canvas->_SortingLayer = sorted->_SortingLayer;
        canvas->_Order = sorted->_Order;
        own->SetActive(true);
        // Anchors and offsets now count from the new canvas, which has the same design size.
        object->SetParent(own.Get(), Keep::LocalPlacement);
        object = own;
    }
    object->KeepAcrossScenes();
}

} // namespace Quarrow::App
