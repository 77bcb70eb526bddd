#pragma once

class Component;

// Called for each new component when it has its object, before `Awake`. May be none.
extern void (*onComponentMade)(Component& component);
