using Engine;

namespace Client;

/// <summary>Marks a row of attributes in a layout of weapons.</summary>
public class UIWeaponSelectAttrItem : Component;

/// <summary>Marks a type of weapons to choose.</summary>
public class UIWeaponSelectTypeItem : Component;
