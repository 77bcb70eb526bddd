/*
 * Creates the parent object of a layer on demand and keeps it.
 */
#include "render/MapLayersProxy.h"

Ref<Object> MapLayersProxy::GetLayerRoot(PutItemLayer layer)
{
  Ref<Object>& root = layerObjects[layer];
  if (root) return root;
  const std::string& name = EnumName(layer);
  // A layer without a name uses its number, as in layer_7.
  root = Object::New("layer_" + (name.empty() ? std::to_string(static_cast<int>(layer)) : name), mapRoot);
  if (mapRoot) root->SetLayer(mapRoot->layer());
  return root;
}
