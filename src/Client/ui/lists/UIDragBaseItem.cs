using Engine;
using Widgets;

namespace Client;

/// <summary>Base of a reusable list row, which draws the data object it is given. A row script may take part.</summary>
public class UIDragBaseItem : Component
{
    [Layout] public string m_kUiScriptFile = "";

    /// <summary>Resizes the row's widget to its content after every data change.</summary>
    [Layout] public bool reCalCulateBoundsWhenDataChange = true;

    /// <summary>Whose widgets give the row its size; the row's own when empty.</summary>
    [Layout(Optional = true)] public Transform? calBoundsParent;

    private object? mData;
    private UIScript? m_kLuaScript;

    /// <summary>The data index that the row stands for. Lists set it after the data.</summary>
    public int RealIndex { get; set; } = -1;

    public UIWidget? widget { get; set; }

    /// <summary>Setting it redraws the row, even with the same object.</summary>
    public object? Data
    {
        get => mData;
        set
        {
            mData = value;
            createScript();
            m_kLuaScript.OrNull()?.CallMethod("RefreshData", value);
            RefreshData();
            if (reCalCulateBoundsWhenDataChange)
            {
                ReCalcultateBounds();
            }
        }
    }

    /// <summary>Shows or hides the selection mark.</summary>
    public virtual void OnDragSelect(bool bSelect)
    {
    }

    public virtual void RefreshData()
    {
    }

    public void Select(bool selected)
    {
        OnDragSelect(selected);
        m_kLuaScript.OrNull()?.CallMethod("OnDragSelect", selected);
    }

    public void Select(List<int> selectList) => Select(selectList.Contains(RealIndex));

    /// <summary>Gives the row's widget the size of what the row shows.</summary>
    public void ReCalcultateBounds()
    {
        if (widget.OrNull() is { } own)
        {
            var size = ContentBounds.Of(calBoundsParent.OrNull() ?? Transform).Size;
            own.SetSize((int)size.X, (int)size.Y);
        }
    }

    protected override void OnCreated()
    {
        createScript();
        widget = Owner.Get<UIWidget>();
    }

    private void createScript()
    {
        if (m_kUiScriptFile.Length > 0 && m_kLuaScript == null)
        {
            m_kLuaScript = Owner.GetOrAdd<UIScript>();
            m_kLuaScript.m_kUiScriptFile = m_kUiScriptFile;
        }
    }
}
