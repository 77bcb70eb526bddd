/*
 * Destroys the root object, if there is one, with the template.
 */
#include "platform/assets/Template.h"

void Template::Destroy()
{
  if (root) root->DestroyNow();
}

Template::~Template()
{
  Destroy();
}
